/*
 * Runs movements outside views and tells when they are over. One kind finds out by itself:
 * startTransition keeps a tween for one round of the clip, and update sees when it has run out.
 * The other kind waits until onAnimationCompleted is called.
 */
#include "foundation/spare/views/transition_object.h"

#include "engine/core/log.h"
#include "foundation/spare/views/animator_view_transition.h"

void TransitionObject::describe(Type<TransitionObject>& type) {
    type.method("StartTransition", &TransitionObject::startTransition)
        .method("StopTransition", &TransitionObject::stopTransition);
}

void AnimationTransitionObject::startTransition() {
    TransitionObject::startTransition();
    // Ends the count of an earlier start, so that only the new round is waited for.
    playing.kill();
    // stopTransition switches the Animator off, so a second start has to switch it on again.
    if (transitionAnimation) transitionAnimation->setEnabled(true);
    playing = playOnce(*this, transitionAnimation, transitionClip);
}

void AnimationTransitionObject::stopTransition() {
    TransitionObject::stopTransition();
    playing.kill();
    if (transitionAnimation) transitionAnimation->setEnabled(false);
}

void AnimationTransitionObject::started() {
    auto* clip = transitionAnimation ? ClipFile::get(transitionAnimation->clips).find(transitionClip) : nullptr;
    if (clip && clip->loops)
        report(
            "Please assign an TransitionClip whose WrapMode is Once, otherwise the OnTransitionCompleted event will "
            "not be raised.");
}

void AnimationTransitionObject::update() {
    if (!isTransitionCompleted()) return;
    // Stopped before the event, for two reasons: a listener may call startTransition again without
    // having it undone here, and isTransitionCompleted() turns false, so the next update doesn't
    // raise the event again.
    stopTransition();
    transitionCompletedEvent(*this);
}

void AnimationTransitionObject::describe(Type<AnimationTransitionObject>& type) {
    type.base<TransitionObject>()
        .field("transitionAnimation", &AnimationTransitionObject::transitionAnimation)
        .field("transitionClip", &AnimationTransitionObject::transitionClip, "the state it plays");
}

void AnimatorTransitionObject::onAnimationCompleted() {
    isAnimationCompleted = true;
    transitionCompletedEvent(*this);
}

void AnimatorTransitionObject::describe(Type<AnimatorTransitionObject>& type) {
    // Clips call the method by this name, so changing it here cuts them off.
    type.base<TransitionObject>().method("OnAnimationCompleted", &AnimatorTransitionObject::onAnimationCompleted);
}
