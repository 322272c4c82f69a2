/*
 * Finds where a stroke meets a shape by crossing it with one side after the other, and builds the
 * test for two overlapping shapes on that.
 */
#include "devtools/shape_hits.h"

static float cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

std::optional<float> firstHit(const Shape& shape, Vec2 from, Vec2 way) {
    if (shape.distance(from) == 0) return 0.f;
    std::optional<float> first;
    auto corners = shape.corners();
    for (std::size_t i = 0; i < corners.size(); ++i) {
        Vec2 side = corners[(i + 1) % corners.size()] - corners[i], off = corners[i] - from;
        if (cross(way, side) == 0) continue;
        // Solves from + part * way = corner + alongSide * side. From the origin, a way of (4, 0)
        // and a side from (2, -1) to (2, 1) give 4 / 8 = 0.5 for both.
        float part = cross(off, side) / cross(way, side), alongSide = cross(off, way) / cross(way, side);
        if (part >= 0 && part <= first.value_or(1) && alongSide >= 0 && alongSide <= 1) first = part;
    }
    return first;
}

bool overlap(const Shape& a, const Shape& b) {
    auto corners = a.corners();
    for (std::size_t i = 0; i < corners.size(); ++i)
        if (firstHit(b, corners[i], corners[(i + 1) % corners.size()] - corners[i])) return true;
    // If b lies wholly inside a, no side of a meets it, so b's corners are asked too.
    return std::ranges::any_of(b.corners(), [&](Vec2 corner) { return a.distance(corner) == 0; });
}
