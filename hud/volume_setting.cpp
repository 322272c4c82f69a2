/*
 * Carries the saved volumes to the speaker and the sliders, and slider moves back to the speaker
 * and the save. created() hooks the component to the events of scenes, saves, loading,
 * backgrounding and presses; from then on a finished load or the beginning of loading applies both
 * volumes again, and a scene's name picks the music.
 */
#include "hud/volume_setting.h"

#include "engine/game.h"
#include "engine/platform/speaker.h"
#include "engine/scene/world.h"
#include "foundation/loading.h"
#include "foundation/sound/sound_handler.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "tables/stalls.h"

static void setMusic(float volume) {
    if (game::speaker()) game::speaker()->setMusicVolume(volume);
}
static void setEffects(float volume) {
    if (game::speaker()) game::speaker()->setEffectsVolume(volume);
}

// Saved as soon as it is read for the first time, like every choice that the player has not made yet.
static float saved(const char* key) {
    // A key that is not there yet is stored as 1, so the first start is at full volume.
    if (!GameDataPlayerPrefs::hasKey(key)) GameDataPlayerPrefs::setFloat(key, 1);
    return GameDataPlayerPrefs::getFloat(key, 0);
}

void VolumeSetting::created() {
    World::the().sceneLoaded.add(this, &VolumeSetting::chooseMusic);
    SaveData::loadCompletedEvent.add(this, &VolumeSetting::refreshSound);
    Loading::beginningEvent.add(this, &VolumeSetting::refreshSound);
    game::backgrounded.add(this, [](bool away) {
        if (game::speaker()) game::speaker()->pause(away);
    });
    ui::pressed.add(this, [](Widget& widget) { SoundHandler::playPress(widget.isInteractable()); });
    // key and set are captured by value, because the handler outlives this call.
    auto listen = [this](Slider* slider, const char* key, void (*set)(float)) {
        if (slider)
            slider->onChange.add(this, [key, set](float volume) {
                set(volume);
                GameDataPlayerPrefs::setFloat(key, volume);
            });
    };
    listen(SFXAudio.get(), "SFX", setEffects);
    listen(SoundAudio.get(), "BGM", setMusic);
}

void VolumeSetting::refreshSound() {
    float effects = saved("SFX"), music = saved("BGM");
    // The speaker is set directly, not through the sliders, as either slider may be absent.
    setEffects(effects);
    setMusic(music);
    if (SFXAudio) SFXAudio->set(effects);
    if (SoundAudio) SoundAudio->set(music);
}

void VolumeSetting::muteMusic() { setMusic(0); }

// Other scenes let the music go on.
void VolumeSetting::chooseMusic(const std::string& scene) {
    bool menu = scene == "MainMenu";
    // A part anywhere in the name is enough: "KitchenUpgrade" would count as a menu. This test
    // comes before the one for play scenes and wins over it.
    for (auto part : {"LevelSelect", "Upgrade", "Interior"}) menu |= scene.find(part) != scene.npos;
    if (menu)
        SoundHandler::playSoundBGM(Music::menu);
    else if (isPlayScene(scene))
        SoundHandler::playSoundBGM(Music::play);
}

void VolumeSetting::describe(Type<VolumeSetting>& type) {
    type.field("SFXAudio", &VolumeSetting::SFXAudio, "how loud effects are")
        .field("SoundAudio", &VolumeSetting::SoundAudio, "how loud the music is");
}
