/*
 * Finds points on the screen and on sprites, places objects by them and moves an object along a
 * wave. sideOf turns an anchor into a direction from the middle, which is then scaled by half the
 * size of the screen or picture.
 */
#include "foundation/spare/helpers/placing.h"

#include "engine/draw/view.h"

#include <numbers>

// From the middle: -1 -1 is the lower left corner.
static Vec2 sideOf(AnchorPoint anchor) {
    // Relies on the enum running row by row from the upper left: UpperRight is 2 and gives 1 1,
    // LowerLeft is 6 and gives -1 -1.
    const int number = static_cast<int>(anchor);
    return Vec2(number % 3 - 1, 1 - number / 3);
}

// In the units of the sprite's own object.
static Vec2 pointOf(const Sprite& sprite, AnchorPoint anchor) {
    const Rect picture = sprite.bounds();
    return (picture.middle() * Vec2{1, -1} + sideOf(anchor) * Vec2{picture.w, picture.h} / 2) * sprite.object().pixel();
}

Vec2 getAnchorWorldPosition(AnchorPoint anchor, Vec2 margin) {
    const Vec2 half = view::screen() / 2;
    // The margin is taken off before the direction is applied, so it pulls inwards on every side
    // and does nothing in the middle. With a half screen of 6 by 4 units and a margin of 1 1,
    // UpperRight lies 5 3 from the middle.
    return view::toWorld(half) + sideOf(anchor) * (half / view::unit() - margin);
}

void setCornerPosition(Sprite& sprite, AnchorPoint corner, Vec2 position) {
    sprite.object().position = position - pointOf(sprite, corner);
}

Rect worldBounds(const Sprite& sprite) {
    using enum AnchorPoint;
    const Matrix toWorld = sprite.object().matrix();
    // All four corners are needed, since in a turned object any of them can be the outermost.
    Vec2 least = toWorld(pointOf(sprite, LowerLeft)), most = least;
    for (AnchorPoint corner : {UpperLeft, UpperRight, LowerRight}) {
        const Vec2 place = toWorld(pointOf(sprite, corner));
        least = {std::min(least.x, place.x), std::min(least.y, place.y)};
        most = {std::max(most.x, place.x), std::max(most.y, place.y)};
    }
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}

Tween sineMoveTowards(Object& object, Vec2 to, Seconds duration, float period, float amplitude, bool local) {
    const Vec2 start = local ? object.position : object.worldPosition();
    // The start is kept from before the move, so steps don't add up. With period 2 the wave is at
    // full amplitude at a quarter of the way; a whole period ends at the starting height.
    auto move = [=, &object](float part) {
        const Vec2 place =
            start + Vec2{part * (to - start).length(), std::sin(part * period * std::numbers::pi_v<float>) * amplitude};
        if (local)
            object.position = place;
        else
            object.setWorldPosition(place);
    };
    return motion::count(object, 0, 1, duration, move).ease(Ease::linear);
}
