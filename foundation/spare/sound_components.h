#pragma once

#include "foundation/singleton.h"

// For scene files: what is heard when something happens to an object. Clips are files in assets/sound/effects.

class ButtonClickSound : public Component {
public:
    std::string clip;
    bool oneShot = true;  // false: cuts off the last such sound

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
    bool oneShot = true;  // false: cuts off the last such sound

    void enabled() override;
    static void describe(Type<PlaySoundOnEnable>& type);
};

class PlaySoundAtPointOnEnable : public Component {
public:
    std::string clip;
    bool delayPlaySound = true;  // by a frame, for a copy that is put in its place after it wakes

    void enabled() override { start(play()); }
    static void describe(Type<PlaySoundAtPointOnEnable>& type);

private:
    Routine play();
};

// The music of a scene that has its own: a file in assets/sound/music.
class BackgroundMusicController : public Singleton<BackgroundMusicController> {
public:
    std::string musicClip;
    bool loop = true, crossFade = true;
    Seconds crossFadeDuration = 1;
    bool playOnStart = true;

    void play();
    void started() override;
    static void describe(Type<BackgroundMusicController>& type);
};
