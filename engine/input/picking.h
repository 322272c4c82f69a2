#pragma once

#include "engine/input/shape.h"

// What a finger touches in the world. Canvases have ui::raycast.
namespace picking {
constexpr float fingertip = 0.2f;  // world units around the point: a finger is no needle

// Whatever lies right under the point, front to back, then what the fingertip only brushes, nearest first.
// Objects that are destroyed while the list is gone through read empty there.
std::vector<Ref<Object>> all(Vec2 world, float radius = fingertip);
// The first of them; nullptr: there is nothing.
Object* first(Vec2 world);

// Where on the screen a finger meets an object, be it in the world or on a canvas: its middle.
Vec2 placeOf(const Object& object);

extern std::vector<Shape*> shapes;  // that can be touched now
}  // namespace picking
