#pragma once

#include "engine/ui/slider.h"

// How loud the player wants effects and music, and which music plays. Lives on through all scenes.
class VolumeSetting : public Component {
public:
    Ref<Slider> SFXAudio;    // effects
    Ref<Slider> SoundAudio;  // music

    void refreshSound();  // as the save says; everything at full volume if it says nothing
    void muteMusic();     // while a video plays, until refreshSound

    void created() override;
    void started() override { refreshSound(); }
    static void describe(Type<VolumeSetting>& type);

private:
    void chooseMusic(const std::string& scene);
};
