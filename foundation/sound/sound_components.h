#pragma once

#include "engine/scene/object.h"

// For scene files: what is heard when something happens to an object. Clips are files in assets/sound/effects.

class ButtonClickSound : public Component {
public:
    std::string clip;

    void created() override;
    static void describe(Type<ButtonClickSound>& type);
};

class ToggleValueChangedSound : public Component {
public:
    std::string clipOn, clipOff;

    void created() override;
    static void describe(Type<ToggleValueChangedSound>& type);
};

class PlaySoundOnEnable : public Component {
public:
    std::string clip;

    void enabled() override;
    static void describe(Type<PlaySoundOnEnable>& type);
};
