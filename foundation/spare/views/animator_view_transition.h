#pragma once

#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "foundation/views/view_transition.h"

// Plays a clip while the view opens, and another while it closes.
class AnimatorViewTransition : public ViewTransition {
public:
    Ref<Animator> animator;
    std::string readyStateName, closeStateName;  // none: nothing to wait for
    float crossFadeDuration = 0;                 // as a part of the state's length

    void startTransitionViewReady() override { play(readyStateName); }
    void startTransitionViewClosed() override { play(closeStateName); }
    bool isTransitioning() const override { return playing.isRunning(); }
    void stopTransition() override { playing.kill(); }  // the clip plays on
    void skipToReady() override;
    static void describe(Type<AnimatorViewTransition>& type);

private:
    void play(const std::string& state);
    Tween playing;
};

// Plays a state from its start; the tween lasts for one round of it.
Tween playOnce(const Component& owner, const Ref<Animator>& animator, const std::string& state, float crossFade = 0);
