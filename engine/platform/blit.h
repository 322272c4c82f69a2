#pragma once

#include "engine/core/matrix.h"
#include "engine/platform/picture.h"

#include <span>

// Draws pictures without a graphics card: turned, stretched and smooth, at the speed at which SDL draws them coarsely.
namespace blit {

// A picture made ready: 0xAARRGGBB, alpha multiplied in, with a clear pixel all around.
class Pixels {
public:
    explicit Pixels(Size size) : size(size), stride(size.w + 2), argb(std::size_t(stride) * (size.h + 2)) {}
    void change(int x, int y, const Picture& part);
    const std::uint32_t* row(int y) const { return &argb[std::size_t(y + 1) * stride + 1]; }

    Size size;
    int stride;

private:
    std::vector<std::uint32_t> argb;
};

struct Target {
    std::uint32_t* pixels;  // 0xAARRGGBB
    int stride;
    int left, top, right, bottom;  // only within these
};

// `area` is the corner and the two sides of where the source goes. `cut` are the corners of a convex part of it, in
// parts of the sides: only that is drawn.
void draw(const Target& target, const Pixels& from, Rect source, const Matrix& area, Colour tint,
          std::span<const Vec2> cut);

}  // namespace blit
