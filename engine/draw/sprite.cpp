/*
 * Turns a sprite's settings into pictures for the frame. paint cuts each axis into spans, either
 * stretched or side by side, trims them to the amount that is seen, and adds one picture for each
 * pair of spans across and down. Round fills take another way, as triangles in paintRound. bounds
 * gives the rectangle that painting and touch both start from, and shown keeps the drawing that
 * was found last.
 */
#include "engine/draw/sprite.h"

#include "engine/platform/picture.h"
#include "engine/scene/object.h"

namespace {

// A piece of a drawing along one axis: where it comes from and where it goes, both from the drawing's edge.
struct Span {
    float from, fromSize, to, toSize;
};
using Spans = std::vector<Span>;

Spans stretched(float drawn, float corner, float size) {
    // One span is enough without a corner or at the drawn size. Otherwise 100 drawn with corner 20
    // and size 300 gives 20, 260 and 20.
    if (corner == 0 || drawn == size) return {{0, drawn, 0, size}};
    // If there is no room for both corners they shrink to half the size each, and the middle gets
    // no width; cut then removes it.
    float kept = std::min(corner, size / 2);
    return {{0, corner, 0, kept},
            {corner, drawn - 2 * corner, kept, size - 2 * kept},
            {drawn - corner, corner, size - kept, kept}};
}

Spans sideBySide(float drawn, float size, float offset) {
    Spans spans;
    // Starts at or up to one tile before the edge. Tiles of 100 on a size of 250 with offset 0.25
    // start at -25: 75 pixels of the first, a whole one, then 75 of the third.
    for (float at = (std::floor(offset) - offset) * drawn; at < size; at += drawn) {
        const float start = std::max(at, 0.f), part = std::min(at + drawn, size) - start;
        spans.push_back({start - at, part, start, part});
    }
    return spans;
}

// Keeps what lies between two places, and turns all around if it is mirrored.
void cut(Spans& spans, float start, float end, bool mirrored, float size) {
    for (Span& span : spans) {
        // Turned first, because start and end are places in the finished, mirrored picture.
        if (mirrored) span.to = size - span.to - span.toSize;
        // last is never before first, so a span that lies wholly outside gets size 0 and is
        // removed below.
        float first = std::max(span.to, start), last = std::max(std::min(span.to + span.toSize, end), first);
        float scale = span.toSize > 0 ? span.fromSize / span.toSize : 0;
        // In a mirrored span the source begins at the right end, so what is cut off there moves
        // from. Of 100 pixels with end 30, from becomes 70: the left 30 show the last 30 of the
        // source.
        span.from += (mirrored ? span.to + span.toSize - last : first - span.to) * scale;
        span.fromSize = (last - first) * scale;
        span.to = first;
        span.toSize = last - first;
    }
    std::erase_if(spans, [](const Span& span) { return span.toSize <= 0; });
}

}  // namespace

const Drawing* Sprite::shown() const {
    // Looks the name up only when it has changed, so an unknown one is reported once and not in
    // each frame. At first both names are empty, which fits found being nullptr.
    if (foundName != drawing) {
        foundName = drawing;
        found = drawing.empty() ? nullptr : &Atlas::game().get(drawing);
    }
    return found;
}

Rect Sprite::bounds() const {
    const Drawing* drawn = shown();
    if (!drawn) return {-size.x / 2, -size.y / 2, size.x, size.y};
    // Each axis is decided by itself: a size of 200, 0 on a drawing of 100 x 50 gives 200 x 50.
    Vec2 whole{size.x > 0 ? size.x : drawn->size.x, size.y > 0 ? size.y : drawn->size.y};
    Vec2 origin = drawn->origin * Vec2{whole.x / drawn->size.x, whole.y / drawn->size.y};
    // Mirrored, the origin is as far from the right edge as it was from the left: 40 of 200
    // becomes 160.
    if (flipX) origin.x = whole.x - origin.x;
    if (flipY) origin.y = whole.y - origin.y;
    return {-origin.x, -origin.y, whole.x, whole.y};
}

bool Sprite::isSolidAt(Vec2 point) const {
    const Drawing* drawn = shown();
    if (alphaHitThreshold <= 0 || !drawn) return true;
    static std::map<int, Picture> pages;  // only those that a finger has asked about
    // Kept for all sprites, as reading a page again for each touch would be slow. Page numbers
    // don't change, so they can serve as keys.
    if (!pages.contains(drawn->page)) pages[drawn->page] = Atlas::game().page(drawn->page).load();

    const Rect place = bounds(), source = drawn->source;
    auto along = [](float part, bool mirrored, float pixels) {
        // The far edge belongs to the last pixel: part 1 of 64 pixels gives 63, not the neighbour
        // on the sheet.
        return std::clamp((mirrored ? 1 - part : part) * pixels, 0.f, pixels - 1);
    };
    const int x = source.x + along((point.x - place.x) / place.w, flipX, source.w);
    const int y = source.y + along((point.y - place.y) / place.h, flipY, source.h);
    const Picture& page = pages[drawn->page];
    // A place outside the loaded page counts as solid; checking that first also keeps at within
    // the picture.
    return x >= page.size.w || y >= page.size.h || page.at(x, y).a >= alphaHitThreshold * 255;
}

void Sprite::paint(Frame& frame) {
    float seen = std::clamp(amount, 0.f, 1.f);
    if (seen == 0) return;
    const Drawing* drawn = shown();
    Rect place = bounds();
    // The comparison needs the two round fills to stay last in Fill. A full amount goes the usual
    // way, with corners and tiles.
    if (drawn && seen < 1 && fill >= Fill::clockwise) return paintRound(frame, *drawn, place);

    // The window that is seen, from the upper left corner of the place. A width of 200 at amount
    // 0.25 from the right starts at 150.
    Vec2 start, end{place.w, place.h};
    if (fill == Fill::fromLeft) end.x *= seen;
    if (fill == Fill::fromRight) start.x = end.x * (1 - seen);
    if (fill == Fill::fromTop) end.y *= seen;
    if (fill == Fill::fromBottom) start.y = end.y * (1 - seen);
    if (!drawn)
        return frame.picture(Frame::none, {}, {place.x + start.x, place.y + start.y, end.x - start.x, end.y - start.y},
                             colour);

    Spans across =
        tiled ? sideBySide(drawn->size.x, place.w, offset.x) : stretched(drawn->size.x, drawn->corner.x, place.w);
    // The minus is there because y runs down: a growing offset slides the tiles down, but to the
    // left across.
    Spans down =
        tiled ? sideBySide(drawn->size.y, place.h, -offset.y) : stretched(drawn->size.y, drawn->corner.y, place.h);
    cut(across, start.x, end.x, flipX, place.w);
    cut(down, start.y, end.y, flipY, place.h);
    // Spans count in screen pixels, the source in those of the page: 200 on the page drawn as 100
    // gives density 2.
    Vec2 density{drawn->source.w / drawn->size.x, drawn->source.h / drawn->size.y};
    for (const Span& y : down)
        for (const Span& x : across) {
            Rect source{drawn->source.x + x.from * density.x, drawn->source.y + y.from * density.y,
                        x.fromSize * density.x, y.fromSize * density.y};
            Rect target{place.x + x.to, place.y + y.to, x.toSize, y.toSize};
            // A negative width, starting from the right edge, mirrors the piece itself; cut has
            // only put it in its mirrored place.
            if (flipX) target = {target.x + target.w, target.y, -target.w, target.h};
            if (flipY) target = {target.x, target.y + target.h, target.w, -target.h};
            frame.picture(drawn->page, source, target, colour);
        }
}

// Like a cake from which a piece is gone: triangles around the middle, starting at the top.
void Sprite::paintRound(Frame& frame, const Drawing& drawing, Rect place) const {
    constexpr int steps = 8;  // one for each half side of the rectangle
    auto edge = [&](float turn) {
        float angle = turn * 6.2831853f;
        Vec2 way{std::sin(angle), -std::cos(angle)};
        if (fill == Fill::counterclockwise) way.x = -way.x;
        // Pushes the direction out to the border of the unit square. A turn of 0.125 gives 1, 0,
        // the upper right corner. Eighths meet the corners and the middles of the sides, so each
        // triangle ends along a straight side.
        return Vec2{0.5f, 0.5f} + way * (0.5f / std::max(std::abs(way.x), std::abs(way.y)));
    };
    for (int i = 0; i < steps && i < amount * steps; ++i) {
        // The last triangle stops at the amount: 0.3 gives two whole eighths and a third from 0.25
        // to 0.3.
        float end = std::min((i + 1.f) / steps, amount);
        frame.triangle(drawing.page, drawing.source, place, {Vec2{0.5f, 0.5f}, edge(float(i) / steps), edge(end)},
                       colour);
    }
}

std::string Sprite::problem() const {
    // No name is allowed here, as it means a plain rectangle.
    return drawing.empty() || Atlas::game().find(drawing) ? "" : Atlas::game().suggest(drawing);
}

void Sprite::describe(Type<Sprite>& type) {
    type.base<Drawn>()
        .field("drawing", &Sprite::drawing, "its name on the sheets; none: a plain rectangle")
        .field("size", &Sprite::size, "pixels of the reference screen; 0: as drawn. Corners of panels stay")
        .field("tiled", &Sprite::tiled, "fills the size side by side instead of being stretched")
        .field("offset", &Sprite::offset, "how far the tiles have slid to the left and down, in tiles")
        .field("flipX", &Sprite::flipX, "mirrored left to right")
        .field("flipY", &Sprite::flipY, "upside down")
        .field("amount", &Sprite::amount, "how much of it is seen: 0 to 1")
        .field("fill", &Sprite::fill, "where the amount starts, or which way round it goes")
        .check(&Sprite::problem);
}
