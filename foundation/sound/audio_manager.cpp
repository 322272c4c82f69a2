/*
 * Plays sounds and music by clip name through SoundHandler and adjusts them on the speaker by
 * number. Each sound goes into one of three channels, which remembers the numbers still playing so
 * that volume and mute reach them later. Music has one current track besides; its clip name and
 * loop setting outlive it, so it can be begun again. Names that are not found are reported and
 * play nothing.
 */
#include "foundation/sound/audio_manager.h"

#include "engine/core/log.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/platform/speaker.h"
#include "foundation/sound/sound_handler.h"

namespace {

// Sounds that share a volume and a mute switch.
struct Channel {
    float volume = 1;
    bool isMute = false;
    std::vector<int> sounds;  // the speaker's numbers

    // With no speaker this empties the list, which is why the loop in apply() can use the speaker
    // without asking.
    void forgetEnded() {
        std::erase_if(sounds, [](int sound) { return !game::speaker() || !game::speaker()->isPlaying(sound); });
    }
    void apply() {
        forgetEnded();
        for (int sound : sounds) game::speaker()->setGain(sound, isMute ? 0 : volume);
    }
    // Applying at once gives a new sound the channel's volume from its start. A number that is
    // already listed isn't entered twice.
    int add(int sound) {
        if (!std::ranges::count(sounds, sound)) sounds.push_back(sound);
        apply();
        return sound;
    }
};

Channel effects, placed, music;
int sharedSound = 0, track = 0;
std::string trackClip;
bool trackLoops = true;
double crossFadeEnd = 0;  // real time

// Returns 0 when nothing was started, which callers test for.
int play(Channel& channel, const std::string& clip) {
    if (clip.empty()) return 0;
    if (SoundHandler::exists(clip)) return channel.add(SoundHandler::playSound(clip));
    report("Cannot find the sound clip named " + clip);
    return 0;
}

void startTrack(const std::string& clip, Seconds fade) {
    if (!SoundHandler::musicExists(clip)) return report("Cannot load the music clip named " + clip);
    track = music.add(SoundHandler::playMusic(clip, fade));
    trackClip = clip;
    // Hands the remembered loop setting on to the new track.
    AudioManager::toggleMusicLoop(trackLoops);
}

bool isTrackOn() { return game::speaker() && game::speaker()->isPlaying(track); }

}  // namespace

void AudioManager::playSound(const std::string& clip) {
    // The new sound starts before the old one is stopped, so an empty or unknown name leaves the
    // old one playing.
    if (int sound = play(effects, clip)) SoundHandler::stop(std::exchange(sharedSound, sound));
}

void AudioManager::stopSound() { SoundHandler::stop(sharedSound); }
void AudioManager::playSoundOneShot(const std::string& clip) { play(effects, clip); }

void AudioManager::playSoundAtPoint(const std::string& clip, Vec2 place) {
    constexpr std::size_t maxSoundSource = 16;
    // Ended sounds have to go first, or they would still count towards the sixteen.
    placed.forgetEnded();
    if (placed.sounds.size() >= maxSoundSource) return;
    // Pan runs from -1 at the left edge to 1 at the right: on a screen 1000 wide, x = 750 gives 2
    // * 750 / 1000 - 1 = 0.5.
    if (int sound = play(placed, clip))
        game::speaker()->setPan(sound, 2 * view::toScreen(place).x / view::screen().x - 1);
}

float AudioManager::soundVolume() { return effects.volume; }
bool AudioManager::isSoundMute() { return effects.isMute; }

void AudioManager::setSoundVolume(float volume) {
    effects.volume = std::clamp(volume, 0.f, 1.f);
    effects.apply();
}

void AudioManager::toggleSound(bool isMute) {
    // The volume itself is untouched, so switching the sound on again brings back the old
    // loudness.
    effects.isMute = isMute;
    effects.apply();
}

void AudioManager::playMusic(const std::string& clip) {
    if (!clip.empty()) startTrack(clip, 0);
}

void AudioManager::crossFadeMusic(const std::string& clip, Seconds duration) {
    // With nothing to fade from, the clip starts at full strength right away.
    if (!isTrackOn()) return playMusic(clip);
    // A fade of 2 seconds begun at 10 turns down other requests until 12, and the clip that is
    // already on is never faded into itself.
    if (clip == trackClip || Time::real() < crossFadeEnd) return;
    crossFadeEnd = Time::real() + duration;
    // An empty name means fading to silence here.
    if (clip.empty())
        fadeOutMusic(duration);
    else
        startTrack(clip, duration);
}

void AudioManager::fadeOutMusic(Seconds duration) {
    if (isTrackOn()) game::speaker()->stopMusic(duration);
}

void AudioManager::pauseMusic() {
    if (isTrackOn()) game::speaker()->setPaused(track, true);
}

void AudioManager::playMusic() { playMusic(std::string(trackClip)); }

void AudioManager::toggleMusicLoop(bool loop) {
    // Remembered even when no track is on, for the next one that starts.
    trackLoops = loop;
    if (isTrackOn()) game::speaker()->setLoops(track, loop);
}

float AudioManager::musicVolume() { return music.volume; }
bool AudioManager::isMusicMute() { return music.isMute; }

void AudioManager::setMusicVolume(float volume) {
    music.volume = std::clamp(volume, 0.f, 1.f);
    music.apply();
}

void AudioManager::toggleMusic(bool isMute) {
    music.isMute = isMute;
    music.apply();
}
