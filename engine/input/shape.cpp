/*
 * Turns a shape into a polygon in the world and measures how far a point lies from it. The corners
 * are built in pixels, then moved by the offset, scaled by the object's pixel and sent through its
 * matrix, anew at each request, so they follow the object.
 */
#include "engine/input/shape.h"

#include "engine/draw/sprite.h"
#include "engine/input/picking.h"

// Around the object's place in pixels of the reference screen, y up.
static std::vector<Vec2> outlineOf(const Sprite& sprite) {
    const Drawing* drawing = sprite.shown();
    Rect place = sprite.bounds();
    if (!drawing)
        return {{place.x, -place.y},
                {place.x + place.w, -place.y},
                {place.x + place.w, -place.y - place.h},
                {place.x, -place.y - place.h}};
    auto corners = drawing->outline;
    // A drawing 50 wide that is shown 100 wide is stretched by 2, and by -2 when flipped.
    Vec2 stretch{place.w / drawing->size.x * (sprite.flipX ? -1 : 1),
                 place.h / drawing->size.y * (sprite.flipY ? -1 : 1)};
    for (Vec2& corner : corners) corner = corner * stretch;
    return corners;
}

std::vector<Vec2> Shape::corners() const {
    std::vector<Vec2> corners;
    if (auto* sprite = object().get<Sprite>(); sprite && form == Form::drawing) {
        corners = outlineOf(*sprite);
    } else if (form == Form::circle) {
        // One corner every 22.5 degrees; a size of 100 by 100 gives a radius of 50, unequal sides
        // an ellipse.
        for (int i = 0; i < 16; ++i)
            corners.push_back(Vec2{std::cos(i * 0.3926991f), std::sin(i * 0.3926991f)} * size / 2);
    } else {
        // The form `drawing` ends up here too if the object has no sprite.
        corners = {size / -2, {size.x / 2, -size.y / 2}, size / 2, {-size.x / 2, size.y / 2}};
    }
    Matrix toWorld = object().matrix();
    for (Vec2& corner : corners) corner = toWorld((corner + offset) * object().pixel());
    return corners;
}

float Shape::distance(Vec2 point) const {
    auto all = corners();
    float nearest = std::numeric_limits<float>::max();
    bool inside = false;
    for (std::size_t i = 0, last = all.size() - 1; i < all.size(); last = i++) {
        Vec2 a = all[last], b = all[i], side = b - a, way = point - a;
        // Counts the edges crossed by a ray to the right; an odd number means inside. A level edge
        // fails the first test, so side.y is never 0 in the division.
        if ((a.y > point.y) != (b.y > point.y) && point.x < a.x + side.x * (point.y - a.y) / side.y) inside = !inside;
        float length = side.x * side.x + side.y * side.y;
        // Clamping keeps the nearest point on the edge itself; two equal corners count as a single
        // point.
        float part = length > 0 ? std::clamp((way.x * side.x + way.y * side.y) / length, 0.f, 1.f) : 0;
        nearest = std::min(nearest, (way - side * part).length());
    }
    return inside ? 0 : nearest;
}

void Shape::enabled() { picking::shapes.push_back(this); }
void Shape::disabled() { std::erase(picking::shapes, this); }

void Shape::describe(Type<Shape>& type) {
    type.field("form", &Shape::form, "the outline of its sprite, a box or a circle")
        .field("size", &Shape::size, "of a box or circle, in pixels of the reference screen")
        .field("offset", &Shape::offset, "of its middle from the object's place, y up");
}
