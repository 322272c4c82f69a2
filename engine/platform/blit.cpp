#include "engine/platform/blit.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstring>

namespace blit {
namespace {

// Two pixels at once: blue, green, red and alpha of each, with room to multiply them.
using Lanes = std::uint16_t __attribute__((vector_size(16)));
using Bytes = std::uint8_t __attribute__((vector_size(8)));

std::uint64_t pairAt(const std::uint32_t* pixels) {
    std::uint64_t pair;
    std::memcpy(&pair, pixels, 8);
    return pair;
}
Lanes spread(std::uint64_t pair) { return __builtin_convertvector(std::bit_cast<Bytes>(pair), Lanes); }
Lanes load(const std::uint32_t* pixels) { return spread(pairAt(pixels)); }
void store(std::uint32_t* pixels, Lanes lanes) {
    const Bytes bytes = __builtin_convertvector(lanes, Bytes);
    std::memcpy(pixels, &bytes, 8);
}
Lanes both(std::uint64_t first, std::uint64_t second) {
    using Longs = std::uint64_t __attribute__((vector_size(16)));
    constexpr std::uint64_t everywhere = 0x0001000100010001;
    return Lanes(Longs{first * everywhere, second * everywhere});
}
Lanes between(Lanes a, Lanes b, Lanes way) {  // way: of 128
    using Signed = std::int16_t __attribute__((vector_size(16)));
    return a + Lanes(Signed(b - a) * Signed(way) >> 7);
}
std::uint16_t part(int channel) { return channel + (channel >> 7); }  // of 256

struct Brush {
    Lanes tint;
    bool plain;

    // Lays two pixels over those on the screen.
    void lay(std::uint32_t* to, std::uint64_t pair) const {
        constexpr std::uint64_t solid = 0xff000000ff000000;
        if (plain && (pair & solid) == solid)
            std::memcpy(to, &pair, 8);
        else if (pair)
            lay(to, spread(pair));
    }
    void lay(std::uint32_t* to, Lanes over) const {
        if (!plain) over = over * tint >> 8;
        const Lanes alpha = __builtin_shufflevector(over, over, 3, 3, 3, 3, 7, 7, 7, 7);
        store(to, over + (load(to) * (256 - (alpha + (alpha >> 7))) >> 8));
    }
};

// Where a straight line of the picture is not negative, as a range of x in a row of the screen.
struct Border {
    float atOrigin, perX, perY;

    void narrow(float y, float& first, float& last) const {
        float start = atOrigin + perY * y;
        if (perX > 0)
            first = std::max(first, -start / perX);
        else if (perX < 0)
            last = std::min(last, -start / perX);
        else if (start < 0)
            last = first;
    }
};

template <class Lay>
void inPairs(std::uint32_t* to, int count, const Lay& lay) {
    int i = 0;
    for (; i + 1 < count; i += 2) lay(to + i, i, i + 1);
    if (i == count) return;
    std::uint32_t last[] = {to[i], 0};
    lay(last, i, i);
    to[i] = last[0];
}

void copyRow(std::uint32_t* to, int count, const std::uint32_t* from, const Brush& brush) {
    inPairs(to, count, [&](std::uint32_t* pair, int i, int) { brush.lay(pair, pairAt(from + i)); });
}

// Between the pixels of a picture. u and v are where it starts and how it goes on, in 65536ths of a pixel.
void drawRow(std::uint32_t* to, int count, const Pixels& from, int u, int v, int du, int dv, const Brush& brush) {
    const std::ptrdiff_t stride = from.stride;
    const std::uint32_t* picture = from.row(0);
    inPairs(
        to, count, [&](std::uint32_t * pair, int i, int next) __attribute__((always_inline)) {
            const int u1 = u + i * du, v1 = v + i * dv, u2 = u + next * du, v2 = v + next * dv;
            const std::uint32_t* first = picture + (v1 >> 16) * stride + (u1 >> 16);
            const std::uint32_t* second = picture + (v2 >> 16) * stride + (u2 >> 16);
            auto isFlat = [&](const std::uint32_t* pixel) {
                const std::uint64_t above = pairAt(pixel);
                return above == pairAt(pixel + stride) && above >> 32 == std::uint32_t(above);
            };
            if (isFlat(first) && isFlat(second))  // as most of our drawings are
                return brush.lay(pair, *first | std::uint64_t(*second) << 32);
            const Lanes a = load(first), b = load(second), c = load(first + stride), d = load(second + stride);
            auto left = [](Lanes a, Lanes b) { return __builtin_shufflevector(a, b, 0, 1, 2, 3, 8, 9, 10, 11); };
            auto right = [](Lanes a, Lanes b) { return __builtin_shufflevector(a, b, 4, 5, 6, 7, 12, 13, 14, 15); };
            const Lanes across = both(u1 >> 9 & 127, u2 >> 9 & 127), down = both(v1 >> 9 & 127, v2 >> 9 & 127);
            brush.lay(pair, between(between(left(a, b), right(a, b), across), between(left(c, d), right(c, d), across),
                                    down));
        });
}

}  // namespace

void Pixels::change(int x, int y, const Picture& part) {
    const std::uint8_t* rgba = part.rgba.data();
    for (int row = 0; row < part.size.h; ++row) {
        std::uint32_t* to = &argb[std::size_t(y + row + 1) * stride + x + 1];
        for (int i = 0; i < part.size.w; ++i, rgba += 4) {
            auto times = [a = rgba[3]](std::uint32_t channel) { return (channel * a + 127) / 255; };
            to[i] = std::uint32_t(rgba[3]) << 24 | times(rgba[0]) << 16 | times(rgba[1]) << 8 | times(rgba[2]);
        }
    }
}

void draw(const Target& target, const Pixels& from, Rect source, const Matrix& area, Colour colour,
          std::span<const Vec2> cut) {
    const float size = area.x.x * area.y.y - area.x.y * area.y.x;
    if (std::abs(size) < 1e-6f || colour.a == 0) return;

    // Parts of the sides at the screen's origin, and how they change along it.
    const Vec2 origin = area.back({0, 0});
    const Vec2 perX = Vec2{area.y.y, -area.x.y} / size, perY = Vec2{-area.y.x, area.x.x} / size;
    std::vector<Border> borders;
    Vec2 middle;
    for (Vec2 corner : cut) middle += corner / cut.size();
    float top = target.bottom, bottom = target.top;
    for (std::size_t i = 0; i < cut.size(); ++i) {
        const Vec2 corner = cut[i], side = cut[(i + 1) % cut.size()] - corner;
        Vec2 inwards{-side.y, side.x};
        auto along = [&inwards](Vec2 v) { return v.x * inwards.x + v.y * inwards.y; };
        if (along(middle - corner) < 0) inwards = -inwards;
        borders.push_back({along(origin - corner), along(perX), along(perY)});
        {
            top = std::min(top, area(corner).y);
            bottom = std::max(bottom, area(corner).y);
        }
    }

    const auto alpha = part(colour.a);
    auto faded = [alpha](int channel) -> std::uint16_t { return part(channel) * alpha >> 8; };
    const std::uint16_t b = faded(colour.b), g = faded(colour.g), r = faded(colour.r);
    const Brush brush{{b, g, r, alpha, b, g, r, alpha}, colour == Colour{}};

    for (int y = std::max<int>(std::floor(top), target.top), end = std::min<int>(std::ceil(bottom), target.bottom);
         y < end; ++y) {
        float left = target.left + 0.5f, right = target.right + 0.5f;
        for (const Border& border : borders) border.narrow(y + 0.5f, left, right);
        // The pixels whose middle lies between.
        const int first = std::ceil(left - 0.501f), count = static_cast<int>(std::ceil(right - 0.501f)) - first;
        if (count <= 0) continue;

        struct Spot {
            int u, v;
        };  // between the picture's pixels, in 65536ths
        auto fixed = [](float place, int size) {
            return static_cast<int>((std::clamp(place, -1.f, size - 0.5f) + 1) * 65536) - 65536;
        };
        auto spotAt = [&](int x) {
            const Vec2 part = origin + perX * (x + 0.5f) + perY * (y + 0.5f);
            return Spot{fixed(source.x + part.x * source.w - 0.5f, from.size.w),
                        fixed(source.y + part.y * source.h - 0.5f, from.size.h)};
        };
        const Spot start = spotAt(first), last = spotAt(first + count - 1);
        const int steps = std::max(count - 1, 1), du = (last.u - start.u) / steps, dv = (last.v - start.v) / steps;

        std::uint32_t* to = target.pixels + std::ptrdiff_t(y) * target.stride + first;
        auto isWhole = [](int place) { return ((place + 128) & 0xffff) < 256; };
        if (std::abs(du - 65536) < 2 && dv == 0 && isWhole(start.u) && isWhole(start.v))
            copyRow(to, count, from.row((start.v + 128) >> 16) + ((start.u + 128) >> 16), brush);
        else
            drawRow(to, count, from, start.u, start.v, du, dv, brush);
    }
}

}  // namespace blit
