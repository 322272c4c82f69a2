/*
 * Chooses the state or the moment from which an Animator runs. Two of the components use the
 * Animator on their own object, while PlayAnimatorOnStart needs one set in its field. Without an
 * Animator they do nothing.
 */
#include "foundation/spare/sprites/clip_starts.h"

#include "engine/core/random.h"
#include "engine/scene/object.h"

void RandomAnimation::started() {
    auto* animator = object().get<Animator>();
    if (!animator) return;
    animator->play("moving");
    // Comes after play, since the skip is meant for the state that has just begun.
    animator->skipTo(dice::between(0, 1));
}

void AnimationTimeModifier::sampleTime() {
    auto* animator = object().get<Animator>();
    // A state without length has no moment to skip to, and would make the division below fail.
    if (!animator || animator->length() <= 0) return;
    // skipTo takes a share of the state, not seconds: 0.5 seconds into a state of 2 seconds is
    // 0.25.
    animator->skipTo((random ? dice::between(timeMin, timeMax) : initialSampleTime) / animator->length());
}

void AnimationTimeModifier::enabled() {
    if (sampleTimeOnEnable) sampleTime();
}

void AnimationTimeModifier::describe(Type<AnimationTimeModifier>& type) {
    type.field("initialSampleTime", &AnimationTimeModifier::initialSampleTime, "seconds")
        .field("random", &AnimationTimeModifier::random, "a time from timeMin to timeMax instead")
        .field("timeMin", &AnimationTimeModifier::timeMin)
        .field("timeMax", &AnimationTimeModifier::timeMax)
        .field("sampleTimeOnEnable", &AnimationTimeModifier::sampleTimeOnEnable,
               "each time it is switched on; put it after the Animator");
}

void PlayAnimatorOnStart::started() {
    if (animator) animator->play(stateName);
}

void PlayAnimatorOnStart::describe(Type<PlayAnimatorOnStart>& type) {
    type.field("animator", &PlayAnimatorOnStart::animator).field("stateName", &PlayAnimatorOnStart::stateName);
}
