/*
 * Lets a view open and close with states of an Animator. playOnce starts a state and returns a
 * tween that only measures its time; play keeps that tween, so the transition counts as running
 * until the tween ends or is killed.
 */
#include "foundation/spare/views/animator_view_transition.h"

Tween playOnce(const Component& owner, const Ref<Animator>& animator, const std::string& state, float crossFade) {
    if (!animator || state.empty()) return {};
    animator->crossFade(state, crossFade);
    // A length of 3 at a speed of 2 gives a tween of 1.5.
    Tween round = motion::after(owner, animator->length() / animator->speed, {});
    return animator->inRealTime ? round.inRealTime() : round;
}

void AnimatorViewTransition::play(const std::string& state) {
    playing = playOnce(*this, animator, state, crossFadeDuration);
}

void AnimatorViewTransition::skipToReady() {
    if (!animator || readyStateName.empty()) return;
    // The order matters: play chooses the state, and skipTo then moves within it.
    animator->play(readyStateName);
    animator->skipTo(1);
}

void AnimatorViewTransition::describe(Type<AnimatorViewTransition>& type) {
    type.base<ViewTransition>()
        .field("animator", &AnimatorViewTransition::animator)
        .field("readyStateName", &AnimatorViewTransition::readyStateName, "plays while the view opens")
        .field("closeStateName", &AnimatorViewTransition::closeStateName, "plays while it closes")
        .field("crossFadeDuration", &AnimatorViewTransition::crossFadeDuration, "as a part of the state's length");
}
