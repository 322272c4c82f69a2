#pragma once

#include "engine/draw/group.h"
#include "engine/motion/tween.h"
#include "foundation/views/view_transition.h"

// Moves one value of the view: from its start to where the scene file has it, and away again.
// Each kind says which value that is, and where it starts and ends.
class TweenViewTransition : public ViewTransition {
public:
    Seconds transitionReadyDuration = 0.5f, transitionClosedDuration = 0.5f;
    Ease transitionReadyEaseType = Ease::linear, transitionClosedEaseType = Ease::linear;
    bool isIndependentUpdate = false;

    void initialize(ViewController& controller) override;
    void startTransitionViewReady() override;
    void startTransitionViewClosed() override;
    bool isTransitioning() const override { return tween.isRunning(); }
    void stopTransition() override { tween.kill(); }
    void skipToReady() override;
    static void describe(Type<TweenViewTransition>& type);

protected:
    using Value = std::array<float, 4>;
    virtual const Mortal* moved() const = 0;  // nullptr: nothing to move (any more)
    virtual Value get() const = 0;
    virtual void set(const Value& value) = 0;
    virtual Value start() const = 0;
    virtual Value end() const = 0;

    Value open{};  // as the scene file has it

private:
    Tween moveTo(Value value, Seconds time, Ease ease);
    Tween tween;
};

// Those that move an object: the view, unless they name another one.
class MovingViewTransition : public TweenViewTransition {
public:
    Ref<Object> target;

    void initialize(ViewController& controller) override;
    static void describe(Type<MovingViewTransition>& type);

protected:
    const Mortal* moved() const override { return target.get(); }
};

class DoScaleViewTransition : public MovingViewTransition {
public:
    Vec2 viewReadyScale, viewClosedScale;
    static void describe(Type<DoScaleViewTransition>& type);

protected:
    Value get() const override { return {target->scale.x, target->scale.y}; }
    void set(const Value& value) override { target->scale = {value[0], value[1]}; }
    Value start() const override { return {viewReadyScale.x, viewReadyScale.y}; }
    Value end() const override { return {viewClosedScale.x, viewClosedScale.y}; }
};

// A group of things, with all that is in it.
class DoFadeCanvasTransition : public TweenViewTransition {
public:
    Ref<Fade> fadeTarget;
    std::string problem() const { return fadeTarget ? "" : "it needs a fadeTarget"; }
    static void describe(Type<DoFadeCanvasTransition>& type);

protected:
    const Mortal* moved() const override { return fadeTarget.get(); }
    Value get() const override { return {fadeTarget->alpha}; }
    void set(const Value& value) override { fadeTarget->alpha = value[0]; }
    Value start() const override { return {0}; }
    Value end() const override { return {0}; }
};
