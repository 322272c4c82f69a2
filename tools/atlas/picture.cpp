/*
 * Turns an SVG drawing into a tightly cut picture with straight alpha, an origin and a rough
 * outline. paint renders through librsvg and cairo onto a surface a little larger than the ink,
 * and renders again with more room until the outermost pixels are clear. Then the picture is cut
 * out and its outline wound around the solid pixels. The origin combines the offsets of the last
 * rendering and of the cut, so both must come from the same round.
 */
#include "tools/atlas/picture.h"

#include <librsvg/rsvg.h>

#include <cmath>
#include <memory>
#include <stdexcept>

namespace {

constexpr std::size_t outlinePoints = 12;

template <auto release>
struct Release {
    template <class T>
    void operator()(T* thing) const {
        release(thing);
    }
};
using Handle = std::unique_ptr<RsvgHandle, Release<g_object_unref>>;
using Surface = std::unique_ptr<cairo_surface_t, Release<cairo_surface_destroy>>;
using Brush = std::unique_ptr<cairo_t, Release<cairo_destroy>>;

void check(bool good, GError* error, const Sketch& sketch) {
    if (good) return;
    std::string why = error ? error->message : "can't be drawn";
    g_clear_error(&error);
    throw std::runtime_error("drawing '" + sketch.name + "': " + why);
}

// Cairo multiplies colours by alpha, PNG does not. Where there is no paint the colour comes from the pixels around: a
// scaled drawing mixes it in, and black there would show as a dark rim.
Pixels straight(cairo_surface_t* surface) {
    const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    // Cairo gives the stride in bytes and may pad rows, so rows are stepped by this and not by
    // width.
    const int stride = cairo_image_surface_get_stride(surface) / 4;
    auto* paint = reinterpret_cast<const std::uint32_t*>(cairo_image_surface_get_data(surface));

    Pixels pixels(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            int alpha = paint[y * stride + x] >> 24;
            // Nearly clear pixels take their colour from the 3 by 3 around them, since eight-bit
            // steps leave them little of their own: at alpha 1 a channel can be just 0 or 1.
            int reach = alpha < 8 ? 1 : 0;
            int r = 0, g = 0, b = 0, weight = 0;
            for (int v = std::max(y - reach, 0); v <= std::min(y + reach, height - 1); ++v)
                for (int u = std::max(x - reach, 0); u <= std::min(x + reach, width - 1); ++u) {
                    std::uint32_t p = paint[v * stride + u];
                    weight += p >> 24;
                    r += p >> 16 & 255;
                    g += p >> 8 & 255;
                    b += p & 255;
                }
            if (!weight) continue;
            // Undoes the multiplication, rounded to the nearest: a sum of 64 at weight 128 gives
            // (16320 + 64) / 128 = 128.
            auto plain = [weight](int sum) {
                return static_cast<std::uint8_t>(std::min(255, (sum * 255 + weight / 2) / weight));
            };
            pixels.at(x, y) = {plain(r), plain(g), plain(b), static_cast<std::uint8_t>(alpha)};
        }
    return pixels;
}

struct Edges {
    int left, top, right, bottom;  // the last two are just outside
};

Edges painted(const Pixels& pixels) {
    Edges e{pixels.width, pixels.height, 0, 0};
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x)
            if (pixels.at(x, y).a) e = {std::min(e.left, x), std::min(e.top, y), std::max(e.right, x + 1), y + 1};
    return e;
}

bool touchesEdge(const Pixels& pixels) {
    const Edges e = painted(pixels);
    return e.left == 0 || e.top == 0 || e.right == pixels.width || e.bottom == pixels.height;
}

// Things that tile are painted up to a straight edge and must meet there. All others keep one clear pixel around them,
// so that their edges stay smooth when they turn or move by part of a pixel.
Edges withClearRim(const Pixels& pixels, Edges e) {
    // An edge is soft when fewer than half of its pixels are fully opaque: of 100, 49 is soft and
    // 50 is straight. A soft one moves out by a pixel, so there must be one beyond it.
    auto soft = [&pixels](int x, int y, int stepX, int stepY, int length) {
        int solid = 0;
        for (int i = 0; i < length; ++i) solid += pixels.at(x + i * stepX, y + i * stepY).a == 255;
        return solid < length / 2;
    };
    const int width = e.right - e.left, height = e.bottom - e.top;
    return {e.left - soft(e.left, e.top, 0, 1, height), e.top - soft(e.left, e.top, 1, 0, width),
            e.right + soft(e.right - 1, e.top, 0, 1, height), e.bottom + soft(e.left, e.bottom - 1, 1, 0, width)};
}

Pixels cut(const Pixels& from, Edges e) {
    Pixels piece(e.right - e.left, e.bottom - e.top);
    for (int y = 0; y < piece.height; ++y) std::copy_n(&from.at(e.left, e.top + y), piece.width, &piece.at(0, y));
    return piece;
}

// Twice the area of the triangle, positive when a, b, c run clockwise with y down.
float turn(Vec2 a, Vec2 b, Vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// The rubber band around what is painted, with its flattest corners left out.
std::vector<Vec2> outlineOf(const Pixels& pixels) {
    int solid = 0;
    for (const Colour& pixel : pixels.all) solid = std::max<int>(solid, pixel.a);
    // Half of the strongest alpha, so that a faint drawing has an outline too: 255 gives 128, 100
    // gives 50.
    solid = (solid + 1) / 2;

    std::vector<Vec2> edge;  // from top to bottom, left before right
    for (int y = 0; y < pixels.height; ++y) {
        int left = 0, right = pixels.width;
        while (left < right && pixels.at(left, y).a < solid) ++left;
        while (right > left && pixels.at(right - 1, y).a < solid) --right;
        if (left == right) continue;
        for (int v : {y, y + 1})
            for (int u : {left, right}) edge.push_back({static_cast<float>(u), static_cast<float>(v)});
    }
    std::sort(edge.begin(), edge.end(), [](Vec2 a, Vec2 b) { return a.y != b.y ? a.y < b.y : a.x < b.x; });

    std::vector<Vec2> band;
    // One pass over the sorted points leaves one side of the band, without points that bend inward
    // or lie on a straight line. Its last point comes off because the pass back begins with it,
    // and start keeps that pass from eating into the first side.
    auto wind = [&band](auto from, auto to) {
        std::size_t start = band.size();
        for (; from != to; ++from) {
            while (band.size() >= start + 2 && turn(band[band.size() - 2], band.back(), *from) <= 0) band.pop_back();
            band.push_back(*from);
        }
        band.pop_back();
    };
    // Down the right side, then up the left.
    wind(edge.begin(), edge.end());
    wind(edge.rbegin(), edge.rend());

    // The corner whose triangle with its neighbours is smallest goes first. Areas are measured
    // afresh each round, since a removal changes those of both neighbours.
    while (band.size() > outlinePoints) {
        std::size_t flattest = 0;
        float least = INFINITY;
        for (std::size_t i = 0; i < band.size(); ++i) {
            float area = turn(band[(i + band.size() - 1) % band.size()], band[i], band[(i + 1) % band.size()]);
            if (area >= least) continue;
            least = area;
            flattest = i;
        }
        band.erase(band.begin() + flattest);
    }
    return band;
}

}  // namespace

Picture paint(const Sketch& sketch) {
    GError* error = nullptr;
    auto* svg = reinterpret_cast<const guint8*>(sketch.svg.data());
    Handle handle{rsvg_handle_new_from_data(svg, sketch.svg.size(), &error)};
    check(handle != nullptr, error, sketch);

    const RsvgRectangle sheet{0, 0, 2.0 * Sketch::reach, 2.0 * Sketch::reach};
    RsvgRectangle ink{};
    check(rsvg_handle_get_geometry_for_layer(handle.get(), nullptr, &sheet, &ink, nullptr, &error), error, sketch);
    if (ink.width <= 0 || ink.height <= 0) throw std::runtime_error("drawing '" + sketch.name + "' is empty");

    const float times = sketch.sharpness;
    int left = 0, top = 0;
    // Rounds outward to whole pixels and adds room on each side. left and top live outside because
    // the origin needs them later.
    auto paintWith = [&](int room) {
        left = std::floor(ink.x * times) - room;
        top = std::floor(ink.y * times) - room;
        const int right = std::ceil((ink.x + ink.width) * times) + room,
                  bottom = std::ceil((ink.y + ink.height) * times) + room;
        Surface surface{cairo_image_surface_create(CAIRO_FORMAT_ARGB32, right - left, bottom - top)};
        Brush brush{cairo_create(surface.get())};
        cairo_translate(brush.get(), -left, -top);
        cairo_scale(brush.get(), times, times);
        check(rsvg_handle_render_document(handle.get(), brush.get(), &sheet, &error), error, sketch);
        // Cairo may hold back drawing until the flush, and straight reads the memory directly.
        cairo_surface_flush(surface.get());
        return straight(surface.get());
    };

    // The library may tell too little ink, and the clear rim needs a pixel beyond it.
    Pixels all = paintWith(2);
    // Ink at the border may have been cut off, so the room doubles from 8 until the border is
    // clear.
    for (int room = 8; touchesEdge(all); room *= 2) all = paintWith(room);
    const Edges edges = withClearRim(all, painted(all));
    Picture picture{sketch.name, sketch.sheet, cut(all, edges), times, sketch.corner};
    // With times 2, left 4000 and edges.left 3, the origin is (4096 - 4000 - 3) / 2 = 46.5 of the
    // screen's pixels from the left.
    picture.origin = Vec2(Sketch::reach * times - left - edges.left, Sketch::reach * times - top - edges.top) / times;
    for (Vec2 point : outlineOf(picture.pixels))
        picture.outline.push_back((point / times - picture.origin) * Vec2{1, -1});
    return picture;
}
