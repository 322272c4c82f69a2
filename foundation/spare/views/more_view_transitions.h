/*
 * Gives three ways for a view to appear and vanish: sliding, turning and fading. Each tells how to
 * read and write a Value and where the movement starts and ends, and leaves the tweening to its
 * base class.
 */
#pragma once

#include "engine/draw/sprite.h"
#include "foundation/views/tween_view_transition.h"

// The Value is the position, x and then y.
class DoSlideViewTransition : public MovingViewTransition {
public:
    Vec2 viewReadyPositionOffset, viewClosedPositionOffset;
    static void describe(Type<DoSlideViewTransition>& type);

protected:
    Value get() const override { return {target->position.x, target->position.y}; }
    void set(const Value& value) override { target->position = {value[0], value[1]}; }
    Value start() const override { return from(viewReadyPositionOffset); }
    Value end() const override { return from(viewClosedPositionOffset); }

private:
    // Offsets count from the open position: with open at (100, 50), an offset of (0, -200) gives
    // (100, -150).
    Value from(Vec2 offset) const { return {open[0] + offset.x, open[1] + offset.y}; }
};

// The Value has one part, the angle in degrees.
class DoRotateViewTransition : public MovingViewTransition {
public:
    float viewReadyAnglesOffset = 0, viewClosedAnglesOffset = 0;
    static void describe(Type<DoRotateViewTransition>& type);

protected:
    // Turned the shorter way round.
    Value get() const override { return {target->rotation}; }
    void set(const Value& value) override { target->rotation = value[0]; }
    // remainder brings the offset into -180 to 180: 270 becomes -90, a quarter turn from the other
    // side. A full 360 becomes 0, so nothing turns.
    Value start() const override { return {open[0] + std::remainder(viewReadyAnglesOffset, 360.f)}; }
    Value end() const override { return {open[0] + std::remainder(viewClosedAnglesOffset, 360.f)}; }
};

// One picture.
class DoFadeViewTransition : public TweenViewTransition {
public:
    Ref<Sprite> fadeTarget;
    std::string problem() const { return fadeTarget ? "" : "it needs a fadeTarget"; }
    static void describe(Type<DoFadeViewTransition>& type);

protected:
    const Mortal* moved() const override { return fadeTarget.get(); }
    Value get() const override;
    void set(const Value& value) override;
    // Opening begins with the same clear colour with which closing ends.
    Value start() const override { return end(); }
    Value end() const override;
};
