#pragma once

#include "engine/core/vec.h"

#include <optional>

// Something thrown from one place to another. Angles in degrees above the ground; gravity as a positive number.
namespace trajectory {
std::optional<float> firingAngle(float speed, Vec2 from, Vec2 to, float gravity);  // the higher one; none: out of reach
std::optional<float> speed(float angle, Vec2 from, Vec2 to, float gravity);
Vec2 velocity(float angle, float speed, Vec2 from, Vec2 to);
// Zero if the target can't be reached that way.
Vec2 velocityWithAngle(float angle, Vec2 from, Vec2 to, float gravity);
Vec2 velocityWithSpeed(float speed, Vec2 from, Vec2 to, float gravity);

Vec2 placeAt(float time, Vec2 from, Vec2 velocity, float gravity);
}  // namespace trajectory
