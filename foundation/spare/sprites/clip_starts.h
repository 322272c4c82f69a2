#pragma once

#include "engine/motion/animator.h"

// Where an Animator begins, if not at the start of its first state.

// Plays "moving" from anywhere, so that copies run out of step.
class RandomAnimation : public Component {
public:
    void started() override;
};

// Skips to a time in the state that the Animator beside it plays.
class AnimationTimeModifier : public Component {
public:
    Seconds initialSampleTime = 0;
    bool random = false;  // a time between the next two instead
    Seconds timeMin = 0, timeMax = 1;
    bool sampleTimeOnEnable = false;  // each time it is switched on, not only at its start

    void sampleTime();
    void started() override { sampleTime(); }
    void enabled() override;
    static void describe(Type<AnimationTimeModifier>& type);
};

class PlayAnimatorOnStart : public Component {
public:
    Ref<Animator> animator;
    std::string stateName;

    void started() override;
    static void describe(Type<PlayAnimatorOnStart>& type);
};
