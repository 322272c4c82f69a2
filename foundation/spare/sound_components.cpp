/*
 * Ties sounds and music to what happens to an object: a click, a toggle, being switched on, or the
 * start of a scene. The components hold only clip names and settings, and hand them to
 * AudioManager. The button and toggle sounds add themselves as listeners when created, so their
 * widget must be on the same object by then.
 */
#include "foundation/spare/sound_components.h"

#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "foundation/sound/audio_manager.h"

// Shared by the button sound and PlaySoundOnEnable, so that oneShot means the same in both.
static void play(const std::string& clip, bool oneShot) {
    if (oneShot)
        AudioManager::playSoundOneShot(clip);
    else
        AudioManager::playSound(clip);
}

void ButtonClickSound::created() {
    // The clip and oneShot are read at each click, not here, so a later change to them is heard.
    if (auto* button = object().get<Button>()) button->onClick.add(this, [this] { play(clip, oneShot); });
}
void ButtonClickSound::describe(Type<ButtonClickSound>& type) {
    type.field("clip", &ButtonClickSound::clip)
        .field("oneShot", &ButtonClickSound::oneShot, "false: cuts off the last such sound");
}

void ToggleValueChangedSound::created() {
    // The new state picks the clip: on plays clipOn, off plays clipOff.
    if (auto* toggle = object().get<Toggle>())
        toggle->onChange.add(this, [this](bool on) { AudioManager::playSound(on ? clipOn : clipOff); });
}
void ToggleValueChangedSound::describe(Type<ToggleValueChangedSound>& type) {
    type.field("clipOn", &ToggleValueChangedSound::clipOn).field("clipOff", &ToggleValueChangedSound::clipOff);
}

void PlaySoundOnEnable::enabled() { play(clip, oneShot); }
void PlaySoundOnEnable::describe(Type<PlaySoundOnEnable>& type) {
    type.field("clip", &PlaySoundOnEnable::clip)
        .field("oneShot", &PlaySoundOnEnable::oneShot, "false: cuts off the last such sound");
}

Routine PlaySoundAtPointOnEnable::play() {
    if (delayPlaySound) co_await nextFrame();
    // The position is read after the wait, so the sound comes from where the object has been put
    // by then.
    AudioManager::playSoundAtPoint(clip, object().worldPosition());
}
void PlaySoundAtPointOnEnable::describe(Type<PlaySoundAtPointOnEnable>& type) {
    type.field("clip", &PlaySoundAtPointOnEnable::clip)
        .field("delayPlaySound", &PlaySoundAtPointOnEnable::delayPlaySound, "by a frame");
}

void BackgroundMusicController::started() {
    // With playOnStart off, the music waits until something calls Play.
    if (playOnStart) play();
}

void BackgroundMusicController::play() {
    if (crossFade)
        AudioManager::crossFadeMusic(musicClip, crossFadeDuration);
    else
        AudioManager::playMusic(musicClip);
    // Follows both branches, so that the loop setting holds for faded music as well as for music
    // that starts at once.
    AudioManager::toggleMusicLoop(loop);
}

void BackgroundMusicController::describe(Type<BackgroundMusicController>& type) {
    type.field("musicClip", &BackgroundMusicController::musicClip, "a file of assets/sound/music")
        .field("loop", &BackgroundMusicController::loop)
        .field("crossFade", &BackgroundMusicController::crossFade)
        .field("crossFadeDuration", &BackgroundMusicController::crossFadeDuration, "seconds")
        .field("playOnStart", &BackgroundMusicController::playOnStart)
        .method("Play", &BackgroundMusicController::play);
}
