#pragma once

#include "engine/core/event.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

// A movement outside any view that tells when it is over.
class TransitionObject : public Component {
public:
    Event<TransitionObject&> transitionCompletedEvent;

    virtual void startTransition() { isStarted = true; }
    virtual void stopTransition() { isStarted = false; }  // where it stands, without the event
    virtual bool isTransitionCompleted() const = 0;
    bool isTransitionStarted() const { return isStarted; }
    static void describe(Type<TransitionObject>& type);

private:
    bool isStarted = false;
};

// Plays a clip, and is over with it.
class AnimationTransitionObject : public TransitionObject {
public:
    Ref<Animator> transitionAnimation;
    std::string transitionClip;

    void startTransition() override;
    void stopTransition() override;
    bool isTransitionCompleted() const override { return isTransitionStarted() && !playing.isRunning(); }

    void started() override;
    void update() override;
    static void describe(Type<AnimationTransitionObject>& type);

private:
    Tween playing;
};

// For clips that say themselves when they are over: <event at="1" call="OnAnimationCompleted"/>.
class AnimatorTransitionObject : public TransitionObject {
public:
    void onAnimationCompleted();
    bool isTransitionCompleted() const override { return isAnimationCompleted; }
    static void describe(Type<AnimatorTransitionObject>& type);

private:
    bool isAnimationCompleted = false;
};
