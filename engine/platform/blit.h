#pragma once

#include "engine/core/matrix.h"
#include "engine/platform/picture.h"

#include <array>
#include <cstdlib>
#include <memory>
#include <span>

// Draws pictures without a graphics card: turned, stretched and smooth, at the speed at which SDL draws them coarsely.
namespace blit {

// A picture made ready: 0xAARRGGBB, alpha multiplied in, with a clear pixel all around.
class Pixels {
public:
    explicit Pixels(Size size);
    void change(int x, int y, const Picture& part);
    const std::uint32_t* row(int y) const { return &argb[std::size_t(y + 1) * stride + 1]; }

    Size size;
    int stride;

private:
    // From calloc, which leaves fresh memory untouched: the cores that fill it share the cost of getting it.
    std::unique_ptr<std::uint32_t[], decltype(&std::free)> argb{nullptr, std::free};
};

inline constexpr int farAway = 1 << 14;  // pixels; beyond any screen

// Whole pixels of the screen; right and bottom lie just outside.
struct Box {
    int left = 0, top = 0, right = 0, bottom = 0;

    int width() const { return std::max(right - left, 0); }
    int height() const { return std::max(bottom - top, 0); }
    bool isEmpty() const { return right <= left || bottom <= top; }
    Box operator&(Box b) const {  // what both cover
        return {std::max(left, b.left), std::max(top, b.top), std::min(right, b.right), std::min(bottom, b.bottom)};
    }
    Box operator|(Box b) const {  // around both
        if (isEmpty() || b.isEmpty()) return isEmpty() ? b : *this;
        return {std::min(left, b.left), std::min(top, b.top), std::max(right, b.right), std::max(bottom, b.bottom)};
    }
};

// One picture, or one patch of colour, to be laid on the screen.
struct Stroke {
    // `cut` are the 3 or 4 corners of a convex part of the area, in parts of its sides: only that is drawn.
    Stroke(const Pixels* from, Rect source, const Matrix& area, Colour tint, std::span<const Vec2> cut, Box clip);

    const Pixels* from;  // null: just the tint
    Rect source;
    Matrix area;  // the corner and the two sides of where the source goes
    Colour tint;
    std::array<Vec2, 4> corners;  // of the cut; a triangle's last one stands twice
    Box within;                   // nothing outside is touched
};

struct Target {
    std::uint32_t* pixels;  // 0xAARRGGBB
    int stride;
};

// Only that part of the stroke. Threads may draw at once where their parts don't meet.
void draw(const Target& target, const Stroke& stroke, Box part);

}  // namespace blit
