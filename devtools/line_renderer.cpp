/*
 * Draws lines whose width changes along the way. Each pair of neighbouring points becomes a
 * four-cornered stroke, which is painted as triangles cut from a white picture and tinted.
 */
#include "devtools/line_renderer.h"

#include "engine/draw/atlas.h"
#include "engine/draw/view.h"

// The frame cuts triangles only out of pictures, so this one is cut out of the middle of the white drawing.
static void paintTriangle(Frame& frame, std::array<Vec2, 3> corners, Colour colour) {
    // Brought into the frame's own coordinates, in which place is measured.
    for (Vec2& corner : corners) corner = frame.matrix().back(view::toScreen(corner));
    auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x});
    auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y});
    // Without width or height there is nothing to see, and the next step could not divide by it.
    if (left == right || top == bottom) return;
    Rect place{left, top, right - left, bottom - top};
    for (Vec2& corner : corners) corner = Matrix::of(place).back(corner);
    const Drawing& white = Atlas::game().get("blank");
    Vec2 middle = white.source.middle();
    frame.triangle(white.page, {middle.x - 1, middle.y - 1, 2, 2}, place, corners, colour);
}

// Cut along both diagonals: two triangles alone leave a hairline between them.
void paintQuad(Frame& frame, const std::array<Vec2, 4>& corners, Colour colour) {
    // Gives 012, 123, 230 and 301, so the quad is covered twice.
    for (int i = 0; i < 4; ++i) paintTriangle(frame, {corners[i], corners[(i + 1) % 4], corners[(i + 2) % 4]}, colour);
}

void paintStroke(Frame& frame, Vec2 from, Vec2 to, float fromWidth, float toWidth, Colour colour) {
    Vec2 way = to - from;
    // A stroke without length has no direction, and the next line would divide by zero.
    if (way == Vec2{}) return;
    // Half a unit across the way: (10, 0) gives (0, 0.5), so a width of 4 reaches 2 to either
    // side.
    Vec2 side = Vec2{-way.y, way.x} / (2 * way.length());
    paintQuad(frame, {from - side * fromWidth, from + side * fromWidth, to + side * toWidth, to - side * toWidth},
              colour);
}

void LineRenderer::paint(Frame& frame) {
    // The middle of three points lies at 1 / 2, so widths 4 and 2 give 3 there. With fewer than
    // two points the loop never asks, which keeps the divisor above zero.
    auto widthAt = [&](std::size_t point) { return mix(startWidth, endWidth, float(point) / (points.size() - 1)); };
    for (std::size_t i = 1; i < points.size(); ++i)
        paintStroke(frame, points[i - 1], points[i], widthAt(i - 1), widthAt(i), colour);
}

void LineRenderer::describe(Type<LineRenderer>& type) {
    type.base<Drawn>()
        .field("points", &LineRenderer::points)
        .field("startWidth", &LineRenderer::startWidth)
        .field("endWidth", &LineRenderer::endWidth);
}
