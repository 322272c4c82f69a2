/*
 * Solves the path of a throw for its angle or its speed. The velocityWith functions first find the
 * missing one and then let velocity() make a vector of both.
 */
#include "foundation/spare/helpers/trajectory.h"

#include <numbers>

namespace trajectory {
constexpr float degree = std::numbers::pi_v<float> / 180;

// Out of reach shows as the root of a negative number or a division by zero; both end here as no
// value.
static std::optional<float> real(float value) { return std::isfinite(value) ? std::optional(value) : std::nullopt; }

std::optional<float> firingAngle(float speed, Vec2 from, Vec2 to, float gravity) {
    float d = std::abs(to.x - from.x), h = to.y - from.y, v2 = speed * speed;
    // Adding the root picks the steeper angle. At speed 10, gravity 10 and level ground, a
    // distance of 10 makes the root 0 and the angle 45; at 11 it is negative, so there is none.
    return real(std::atan((v2 + std::sqrt(v2 * v2 - gravity * (gravity * d * d + 2 * h * v2))) / (gravity * d)) /
                degree);
}

std::optional<float> speed(float angle, Vec2 from, Vec2 to, float gravity) {
    float d = std::abs(to.x - from.x), h = to.y - from.y, slope = std::tan(angle * degree);
    // A target above the line of the angle makes the divisor negative, and so gives none.
    return real(std::sqrt(d * d * gravity * (slope * slope + 1) / (2 * (d * slope - h))));
}

Vec2 velocity(float angle, float speed, Vec2 from, Vec2 to) {
    // The formulas use the distance without its sign, so left or right is decided here.
    return Vec2{to.x < from.x ? -std::cos(angle * degree) : std::cos(angle * degree), std::sin(angle * degree)} * speed;
}

Vec2 velocityWithAngle(float angle, Vec2 from, Vec2 to, float gravity) {
    const auto needed = speed(angle, from, to, gravity);
    return needed ? velocity(angle, *needed, from, to) : Vec2{};
}

Vec2 velocityWithSpeed(float speed, Vec2 from, Vec2 to, float gravity) {
    const auto angle = firingAngle(speed, from, to, gravity);
    return angle ? velocity(*angle, speed, from, to) : Vec2{};
}

Vec2 placeAt(float time, Vec2 from, Vec2 velocity, float gravity) {
    return from + velocity * time - Vec2{0, gravity * time * time / 2};
}
}  // namespace trajectory
