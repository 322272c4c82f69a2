#pragma once

#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"

// Nine points of a rectangle.
enum class AnchorPoint {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

// That point of the screen, in the world. The margin keeps it away from the edges, in world units.
Vec2 getAnchorWorldPosition(AnchorPoint anchor, Vec2 margin = {});

// Moves the sprite's object so that this point of the picture lies at that position within its parent.
void setCornerPosition(Sprite& sprite, AnchorPoint corner, Vec2 position);

// The upright rectangle around the picture, in the world.
Rect worldBounds(const Sprite& sprite);

// Goes to the right by as much as `to` is away, in a wave that has `period` bends.
Tween sineMoveTowards(Object& object, Vec2 to, Seconds duration, float period, float amplitude, bool local);
