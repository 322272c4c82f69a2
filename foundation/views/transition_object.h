#pragma once

#include "engine/core/event.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"

// Plays a clip, and tells when it is over.
class TransitionObject : public Component {
public:
    Ref<Animator> transitionAnimation;
    std::string transitionClip;
    Event<TransitionObject&> transitionCompletedEvent;

    void startTransition();
    void stopTransition();  // where it stands; nobody is told
    bool isTransitionStarted() const { return playing.isRunning(); }
    void onAnimationCompleted() {
        transitionCompletedEvent(*this);
    }  // for clips that say themselves when they are over

    static void describe(Type<TransitionObject>& type);

private:
    Tween playing;
};
