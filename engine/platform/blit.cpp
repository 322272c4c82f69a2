/*
 * Lays strokes, pictures or plain colour, on a 32-bit screen buffer by processor alone, four
 * pixels at a time. For each row draw asks Outline where the stroke begins and ends, maps the
 * first and last pixel back onto the picture, and has drawRow step between them, copying when
 * pixels match one to one and mixing four neighbours otherwise. Every row ends in Brush, which
 * tints and blends. All pixels have their alpha multiplied in, and Pixels keeps a clear border
 * that the mixing reads at the edges, so the clamping in drawRow and the size of that border
 * belong together.
 */
#include "engine/platform/blit.h"

#include "engine/platform/cores.h"
#include "engine/platform/large_pages.h"

#include <algorithm>
#include <cmath>
#include <cstring>

namespace blit {
namespace {

// Four pixels at once.
using Four = std::uint32_t __attribute__((vector_size(16)));
// Two channels of each of them, with room to multiply.
using Lanes = std::uint16_t __attribute__((vector_size(16)));
using SignedLanes = std::int16_t __attribute__((vector_size(16)));
using Halves = std::uint64_t __attribute__((vector_size(16)));

template <class T>
T readAs(const std::uint32_t* pixels) {
    // Copied, as the pixels needn't be aligned for T. A 64-bit T takes two neighbours at once.
    T value;
    std::memcpy(&value, pixels, sizeof value);
    return value;
}
bool isZero(Four four) { return (Halves(four)[0] | Halves(four)[1]) == 0; }
// The numbers must fit in 16 bits: 5 becomes 0x00050005.
Lanes inBothLanes(Four numbers) { return Lanes(numbers | numbers << 16); }

// 0xAARRGGBB split so that each channel has 16 bits to itself and a product doesn't spill into its
// neighbour.
struct Channels {
    Lanes redBlue, alphaGreen;

    static Channels of(Four four) { return {Lanes(four) & 255, Lanes(four) >> 8}; }
    Four joined() const { return Four(redBlue | alphaGreen << 8); }
    // Factors run from 0 to 256, where 256 changes nothing; 255 * 256 still fits in 16 bits.
    Channels times(Channels by) const {  // of 256
        return {redBlue * by.redBlue >> 8, alphaGreen * by.alphaGreen >> 8};
    }
    // In 128ths because the signed product must fit in 16 bits: 255 * 127 is 32385. From 200 to
    // 100 with way 64: -100 * 64 >> 7 is -50, giving 150.
    Channels towards(Channels to, Lanes way) const {  // of 128
        auto between = [way](Lanes a, Lanes b) { return a + Lanes(SignedLanes((b - a) * way) >> 7); };
        return {between(redBlue, to.redBlue), between(alphaGreen, to.alphaGreen)};
    }
};

// Lays pixels over those on the screen.
class Brush {
public:
    explicit Brush(Colour colour) : isPlain(colour == Colour{}) {
        // Stretches 0..255 to 0..256, so that 255 becomes exactly 256 and full channels stay
        // unchanged.
        auto of256 = [](std::uint32_t channel) { return channel + (channel >> 7); };
        const std::uint32_t alpha = of256(colour.a);
        // The pixels carry their alpha within them, so a tint's alpha must dim its colours too:
        // red 128 at alpha 128 gives 129 * 129 >> 8 = 65.
        auto faded = [&](int channel) { return of256(channel) * alpha >> 8; };
        tint = {Lanes(Four{} + (faded(colour.r) << 16 | faded(colour.b))),
                Lanes(Four{} + (alpha << 16 | faded(colour.g)))};
    }

    // `next` gives the next four pixels, told how many of them are needed.
    template <class Next>
    void layRow(std::uint32_t* to, int count, Next next) const {
        for (; count >= 4; count -= 4, to += 4) lay(to, next(4));
        if (count == 0) return;
        // The three indices are 0, 0, 0 for one pixel, 0, 1, 1 for two and 0, 1, 2 for three, so
        // nothing behind the row is read or written.
        std::uint32_t rest[4] = {to[0], to[count / 2], to[count - 1]};  // one, two or three, without a loop
        lay(rest, next(count));
        for (int i : {0, count / 2, count - 1}) to[i] = rest[i];
    }

private:
    [[gnu::always_inline]] void lay(std::uint32_t* to, Four over) const {
        if (isZero(over)) return;
        if (!isPlain) over = Channels::of(over).times(tint).joined();
        // What each pixel lets through, 255 minus its alpha. If all four are opaque, the screen
        // needn't be read.
        if (const Four clear = ~over >> 24; !isZero(clear)) {
            const Lanes kept = inBothLanes(clear + (clear >> 7));
            // Alpha 64 leaves 191, stretched to 192, so a screen channel of 200 adds 150. No
            // channel of `over` exceeds its alpha, so the sum stays within 255 and never carries
            // into the next channel.
            over += Channels::of(readAs<Four>(to)).times({kept, kept}).joined();
        }
        std::memcpy(to, &over, sizeof over);
    }

    Channels tint;
    bool isPlain;
};

// A place between the pixels of a picture, or a step from one to the next, in 65536ths of a pixel.
struct Spot {
    int u, v;
};

void copyRow(std::uint32_t* to, int count, const std::uint32_t* from, const Brush brush) {
    // Reads four even when fewer are needed; past the last picture row this runs into the border
    // row below.
    brush.layRow(to, count, [&](int) { return readAs<Four>(std::exchange(from, from + 4)); });
}

// Each pixel is mixed from the four around its spot.
void smoothRow(std::uint32_t* to, int count, const Pixels& from, Spot at, Spot step, const Brush brush) {
    const std::ptrdiff_t stride = from.stride;
    const std::uint32_t* picture = from.row(0);
    brush.layRow(
        to, count, [&](int needed) __attribute__((always_inline)) {
            auto pixel = [&](int i) {
                if (i >= needed) i = 0;  // further on, the picture may have ended
                return picture + ((at.v + i * step.v) >> 16) * stride + ((at.u + i * step.u) >> 16);
            };
            const std::uint32_t *a = pixel(0), *b = pixel(1), *c = pixel(2), *d = pixel(3);
            auto leftAndRight = [&](std::ptrdiff_t down) {
                auto pair = [down](const std::uint32_t* one) { return readAs<std::uint64_t>(one + down); };
                // Each pair holds a spot's left and right pixel, so the even elements are the left
                // ones and the odd ones the right.
                const Four ab = Four(Halves{pair(a), pair(b)}), cd = Four(Halves{pair(c), pair(d)});
                return std::array{__builtin_shufflevector(ab, cd, 0, 2, 4, 6),
                                  __builtin_shufflevector(ab, cd, 1, 3, 5, 7)};
            };
            const auto upper = leftAndRight(0), lower = leftAndRight(stride);
            const Spot first = std::exchange(at, {at.u + 4 * step.u, at.v + 4 * step.v});
            // If each spot's four neighbours are equal, any mix of them gives the same colour.
            if (isZero((upper[0] ^ upper[1]) | (upper[0] ^ lower[0]) | (upper[0] ^ lower[1])))
                return upper[0];  // flat, as most of our drawings are

            auto way = [](std::uint32_t start, std::uint32_t by) {
                // The top 7 bits of the fraction, as towards wants them: half a pixel, 0x8000,
                // becomes 64. Unsigned, so a negative step simply wraps.
                return inBothLanes((start + Four{0, by, 2 * by, 3 * by}) >> 9 & 127);
            };
            auto across = [by = way(first.u, step.u)](auto& row) {
                return Channels::of(row[0]).towards(Channels::of(row[1]), by);
            };
            return across(upper).towards(across(lower), way(first.v, step.v)).joined();
        });
}

// The sides of a stroke's cut, which tell where it begins and ends in each row of the screen.
class Outline {
public:
    explicit Outline(const Stroke& stroke) {
        const auto& corners = stroke.corners;
        const Vec2 middle = stroke.area((corners[0] + corners[1] + corners[2] + corners[3]) / 4);
        for (int i = 0; i < 4; ++i) {
            const Vec2 corner = stroke.area(corners[i]), way = stroke.area(corners[(i + 1) % 4]) - corner;
            // This also drops the side of no length that a triangle's doubled corner makes.
            if (way.x == 0 || way.y == 0) continue;  // the stroke's box ends there anyway
            Side& side = sides[count++] = {corner, way.x / way.y};
            // Compared with the middle at its own height, so it holds for either turning direction
            // and for mirrored strokes.
            side.isLeft = side.at(middle.y) < middle.x;
        }
    }

    // The first pixel of that row whose middle lies inside, and the one behind the last.
    std::pair<int, int> inRow(int y, Box box) const {
        if (count == 0) return {box.left, box.right};
        float left = box.left, right = box.right;
        for (const Side& side : std::span(sides, count))
            if (side.isLeft)
                left = std::max(left, side.at(y + 0.5f));
            else
                right = std::min(right, side.at(y + 0.5f));
        // Tested before rounding, since `right` may be negative when the row misses the cut.
        return left < right ? std::pair(pixelFrom(left), pixelFrom(right)) : std::pair(0, 0);
    }

    // The first one whose middle is not before that place, which must not be negative.
    static int pixelFrom(float place) { return static_cast<int>(place + 0.499f); }

private:
    struct Side {
        Vec2 corner;
        float slope;
        bool isLeft;

        float at(float y) const { return corner.x + (y - corner.y) * slope; }
    } sides[4];
    int count = 0;
};

// From a pixel of the screen to the place on the picture that its middle shows.
Matrix wayBack(const Stroke& stroke) {
    // Inverts the area's two sides, scaled to the source. `size` must not be 0; Stroke leaves
    // `within` empty for such areas.
    const auto& [across, down, corner] = stroke.area;
    const float size = across.x * down.y - across.y * down.x;
    const Vec2 sides{stroke.source.w, stroke.source.h}, half{0.5f, 0.5f};
    const Vec2 perX = Vec2{down.y, -across.y} * sides / size, perY = Vec2{-down.x, across.x} * sides / size;
    // One half goes to the middle of the screen pixel, the other makes whole places mean the
    // middles of picture pixels. Unstretched at (10, 20), with the source at (0, 0), screen pixel
    // (10, 20) gives exactly (0, 0).
    return {perX, perY, Vec2{stroke.source.x, stroke.source.y} - half + Matrix{perX, perY}(half - corner)};
}

void drawRow(std::uint32_t* to, int count, const Pixels& from, Vec2 first, Vec2 last, const Brush& brush) {
    auto fixed = [](float place, int size) {
        // From -1 to size - 0.5, the pixel and its right or lower neighbour are at worst in the
        // border. Adding 1 before the cast makes it round down for negatives: -0.25 becomes
        // -16384.
        return static_cast<int>((std::clamp(place, -1.f, size - 0.5f) + 1) * 65536) - 65536;
    };
    const Spot start{fixed(first.x, from.size.w), fixed(first.y, from.size.h)};
    const int steps = std::max(count - 1, 1);
    // The division rounds towards zero, so the steps never pass the clamped last place.
    const Spot step{(fixed(last.x, from.size.w) - start.u) / steps, (fixed(last.y, from.size.h) - start.v) / steps};

    // Within 1/512 of a pixel: 65500 counts as pixel 1, and the same 128 is added below so that
    // the shift gives 1, not 0.
    auto isWhole = [](int place) { return ((place + 128) & 0xffff) < 256; };
    if (std::abs(step.u - 65536) < 2 && step.v == 0 && isWhole(start.u) && isWhole(start.v))
        copyRow(to, count, from.row((start.v + 128) >> 16) + ((start.u + 128) >> 16), brush);
    else
        smoothRow(to, count, from, start, step, brush);
}

std::uint32_t withAlphaMultipliedIn(Colour c) {
    auto times = [&c](std::uint32_t channel) { return (channel * c.a + 127) / 255; };
    return std::uint32_t(c.a) << 24 | times(c.r) << 16 | times(c.g) << 8 | times(c.b);
}

void fillRow(std::uint32_t* to, int count, Colour colour) {
    // The colour already has its alpha multiplied in, so the brush must be a plain one, or it
    // would count twice.
    Brush(Colour{}).layRow(to, count, [four = Four{} + withAlphaMultipliedIn(colour)](int) { return four; });
}

}  // namespace

Pixels::Pixels(Size size) : size(size), stride(size.w + 2) {
    const std::size_t bytes = std::size_t(stride) * (size.h + 2) * 4;
    argb.reset(static_cast<std::uint32_t*>(std::calloc(bytes, 1)));
    if (!argb) throw std::bad_alloc();
    askForLargePages(argb.get(), bytes);
}

void Pixels::change(int x, int y, const Picture& part) {
    constexpr int rowsInAShare = 128;
    // 300 rows make three shares, the last of 44 rows. No two write the same row, so they need no
    // lock.
    onAllCores((part.size.h + rowsInAShare - 1) / rowsInAShare, [&](int share) {
        for (int row = share * rowsInAShare; row < std::min((share + 1) * rowsInAShare, part.size.h); ++row) {
            const std::uint8_t* rgba = part.rgba.data() + std::size_t(row) * part.size.w * 4;
            // The ones skip the border. The part must lie within the picture, as nothing here
            // clips it.
            std::uint32_t* to = &argb[std::size_t(y + row + 1) * stride + x + 1];
            for (int i = 0; i < part.size.w; ++i, rgba += 4)
                to[i] = withAlphaMultipliedIn({rgba[0], rgba[1], rgba[2], rgba[3]});
        }
    });
}

Stroke::Stroke(const Pixels* from, Rect source, const Matrix& area, Colour tint, std::span<const Vec2> cut, Box clip)
    : from(from), source(source), area(area), tint(tint), corners{cut[0], cut[1], cut[2], cut.back()} {
    const float size = std::abs(area.x.x * area.y.y - area.x.y * area.y.x);
    // After a division by zero somewhere in the game, the way back would lead far outside the picture.
    const bool isFinite = std::isfinite(size + area.origin.x + area.origin.y);
    // Leaves `within` empty, so there is nothing to draw.
    if (!isFinite || size <= 1e-6f || tint.a == 0) return;
    const std::array places{area(corners[0]), area(corners[1]), area(corners[2]), area(corners[3])};
    const auto [left, right] = std::ranges::minmax(places, {}, &Vec2::x);
    const auto [top, bottom] = std::ranges::minmax(places, {}, &Vec2::y);
    // Clamped first, because pixelFrom needs a place that isn't negative and a huge float doesn't
    // fit in an int.
    auto pixel = [](float place) { return Outline::pixelFrom(std::clamp<float>(place, 0, farAway)); };
    within = clip & Box{pixel(left.x), pixel(top.y), pixel(right.x), pixel(bottom.y)};
}

// `part` isn't cut to `within` here, so it must already lie inside it.
void draw(const Target& target, const Stroke& stroke, Box part) {
    const Outline outline(stroke);
    const Brush brush(stroke.tint);
    const Matrix onPicture = wayBack(stroke);
    for (int y = part.top; y < part.bottom; ++y) {
        const auto [first, end] = outline.inRow(y, part);
        if (end <= first) continue;
        std::uint32_t* to = target.pixels + std::ptrdiff_t(y) * target.stride + first;
        // Two places are enough, since the way back is linear along a row.
        if (stroke.from)
            drawRow(to, end - first, *stroke.from, onPicture(Vec2(first, y)), onPicture(Vec2(end - 1, y)), brush);
        else
            fillRow(to, end - first, stroke.tint);
    }
}

}  // namespace blit
