/*
 * Mixes effects and music into one stereo stream for the sound device. Effects are decoded whole,
 * once, and shared by the voices that play them; music is decoded piece by piece while it plays.
 * The game's thread adds and changes voices, and the device's thread calls mix, which reads them,
 * applies fades and volumes and removes those that have ended. Both hold `lock` for that, so slow
 * work such as reading a file is done before taking it. The decoded effects have a lock of their
 * own, because prepare fills them from a third thread.
 */
#include "engine/platform/speaker.h"

#include <SDL.h>
#include <vorbis/vorbisfile.h>
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>
#include "engine/core/log.h"
#include "engine/platform/files.h"

namespace {

constexpr int mostEffects = 32;        // at once
constexpr float shortestFade = 0.01f;  // seconds; anything quicker clicks
constexpr float sameMoment = 0.05f;    // seconds; the device asks for 0.023 at a time

}  // namespace

// The layout is that of the converter's output, two 16-bit samples in turn, because SDL writes
// straight into an array of these.
struct Speaker::Frame {
    std::int16_t left = 0, right = 0;
};

// Reads a file as frames of the speaker's rate, from its bytes in memory: the disk may be slow, the device can't wait.
struct Speaker::Decoder {
    // The open file reads out of this buffer, so it must stay unchanged as long as ogg is in use.
    std::string bytes;
    OggVorbis_File ogg{};
    SDL_AudioStream* converter = nullptr;

    explicit Decoder(const std::filesystem::path& path) {
        bytes = files::read(path).value_or("");
        std::FILE* file = bytes.empty() ? nullptr : fmemopen(bytes.data(), bytes.size(), "rb");
        // ov_open takes over the file only when it succeeds; then ov_clear closes it. After a
        // failure it must be closed here.
        if (!file || ov_open(file, &ogg, nullptr, 0) != 0) {
            if (file) std::fclose(file);
            report(path.string() + (bytes.empty() ? ": can't be read" : ": is no sound in Ogg Vorbis"));
            return;
        }
        const vorbis_info* info = ov_info(&ogg, -1);
        // Whatever channels and rate the file has, what comes out is 16-bit stereo at the
        // speaker's rate.
        converter = SDL_NewAudioStream(AUDIO_S16SYS, info->channels, info->rate, AUDIO_S16SYS, 2, rate);
    }
    // This is also right after a failed open: the converter is null then, and ov_clear accepts an
    // empty struct.
    ~Decoder() {
        SDL_FreeAudioStream(converter);
        ov_clear(&ogg);
    }
    Decoder(const Decoder&) = delete;

    bool isOpen() const { return converter; }

    // Fewer frames than asked for: the end.
    std::size_t read(std::span<Frame> frames, bool loops) {
        int wanted = int(frames.size_bytes());
        bool restarted = false;
        // ov_read gives at most one small part at a time, so parts are put in until the converter
        // can fill the whole request.
        while (SDL_AudioStreamAvailable(converter) < wanted) {
            char part[4096];
            long size = ov_read(&ogg, part, sizeof part, SDL_BYTEORDER == SDL_BIG_ENDIAN, 2, 1, nullptr);
            // A gap in the data is skipped. Other errors are negative too and end up below, like
            // the end of the file.
            if (size == OV_HOLE) continue;
            if (size > 0) {
                SDL_AudioStreamPut(converter, part, int(size));
                // Set back only when data came. A file that gives nothing even after rewinding
                // would otherwise keep this loop, and the device's thread, busy for good.
                restarted = false;
            } else if (loops && !restarted && ov_pcm_seek(&ogg, 0) == 0) {
                restarted = true;
            } else {
                // The converter holds back some samples for resampling; without the flush the last
                // bit of the sound would be missing.
                SDL_AudioStreamFlush(converter);
                break;
            }
        }
        // SDL counts in bytes and gives -1 for an error, which becomes no frames. 4096 bytes are
        // 1024 frames.
        return std::max(SDL_AudioStreamGet(converter, frames.data(), wanted), 0) / sizeof(Frame);
    }
};

struct Speaker::Voice {
    int sound = 0;
    Frames effect;                   // either this
    std::unique_ptr<Decoder> music;  // or this
    std::string file;
    bool loops = false;
    float pitch = 1;
    // Only effects use it. It has a fraction because pitch moves it by other than whole frames;
    // music keeps its place in the decoder.
    double position = 0;                     // frames
    float volume = 1, target = 1, step = 0;  // the step is for each frame until the target is reached
    // An ending voice is fading to 0 and is removed by mix when it gets there.
    bool isEnding = false, isPaused = false, rests = false;
    float gain = 1, pan = 0;

    void fade(float to, float seconds) {
        target = to;
        // From 1 to 0 in half a second is a step of -1/22050. With 0 seconds the fade still takes
        // 441 frames.
        step = (to - volume) / (std::max(seconds, shortestFade) * rate);
    }

    // Fewer frames than asked for: the end.
    std::size_t read(std::span<Frame> frames) {
        if (music) return music->read(frames, loops);
        const std::vector<Frame>& all = *effect;
        // Frames between two others are blended from both: at position 1.5 the result is halfway
        // between frames 1 and 2.
        for (std::size_t i = 0; i < frames.size(); ++i) {
            auto at = std::size_t(position);
            if (at >= all.size()) {
                if (!loops) return i;
                // Taking off the length instead of starting at 0 keeps the fraction, so the loop
                // has no jump in time.
                position -= double(all.size());
                at = std::size_t(position);
            }
            // After the last frame comes the first one in a loop, else silence, so that the blend
            // has no hard edge.
            Frame here = all[at], next = at + 1 < all.size() ? all[at + 1] : loops ? all[0] : Frame{};
            float part = float(position - double(at));
            frames[i].left = std::int16_t(std::lerp(here.left, next.left, part));
            frames[i].right = std::int16_t(std::lerp(here.right, next.right, part));
            position += pitch;
        }
        return frames.size();
    }
};

bool Speaker::canPlay(const std::filesystem::path& file) {
    OggVorbis_File ogg;
    if (ov_fopen(file.c_str(), &ogg) != 0) return false;
    const bool hasSound = ov_pcm_total(&ogg, -1) > 0;  // a file that was cut may have only its head
    ov_clear(&ogg);
    return hasSound;
}

Speaker::Speaker() {
    // SDL may change nothing of this, as the last argument of the open call is 0. So mix can count
    // on stereo floats at this rate, whatever the hardware takes.
    SDL_AudioSpec wanted{};
    wanted.freq = rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.userdata = this;
    // The size comes in bytes: 1024 frames of two floats are 8192 bytes, so mix gets 2048 samples.
    wanted.callback = [](void* speaker, Uint8* bytes, int size) {
        static_cast<Speaker*>(speaker)->mix({reinterpret_cast<float*>(bytes), size / sizeof(float)});
    };
    // Asking for devices first spares the player a page of complaints from the sound library.
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && SDL_GetNumAudioDevices(0) != 0)
        device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device) report(std::string("There will be no sound: ") + SDL_GetError());
    // SDL opens a device paused; it is silent until this.
    pause(false);
}

Speaker::~Speaker() {
    // Closing waits for a running callback, so mix can't touch the voices once they are destroyed.
    if (device) SDL_CloseAudioDevice(device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// The lock is not held while decoding, so a known effect never waits for the disk. If two threads
// decode the same file, emplace keeps the first result and both return that one; shareOfRepeat
// relies on it, as it compares pointers. A broken file is kept as an empty effect and not read
// again. The key is the path as spelled, so prepare only helps a play that spells it the same way.
Speaker::Frames Speaker::find(const std::filesystem::path& effect) {
    {
        std::lock_guard guard{effectsLock};
        if (auto known = effects.find(effect.string()); known != effects.end()) return known->second;
    }
    auto frames = std::make_shared<std::vector<Frame>>();
    Decoder decoder{effect};
    if (decoder.isOpen()) {
        // The room is a guess with 0.05 seconds to spare: 2 seconds take 88200 + 2205 frames. The
        // next line cuts it to what was really read.
        frames->resize(std::size_t(ov_time_total(&decoder.ogg, -1) * rate) + rate / 20);  // resampling adds a little
        frames->resize(decoder.read(*frames, false));
        frames->shrink_to_fit();
    }
    std::lock_guard guard{effectsLock};
    return effects.emplace(effect.string(), frames).first->second;
}

void Speaker::prepare(const std::filesystem::path& folder) {
    // The thread is the last member of the class, so it is stopped and joined before the effects
    // and their lock are destroyed.
    preparing = std::jthread([this, folder](std::stop_token stop) {
        // With this, a folder that can't be opened gives an empty loop instead of an exception.
        std::error_code missing;
        for (const auto& file : std::filesystem::directory_iterator(folder, missing)) {
            if (stop.stop_requested()) return;
            find(file.path());
        }
    });
}

int Speaker::play(const std::filesystem::path& effect, float volume, float pitch, bool loops) {
    Frames frames = find(effect);
    // No voice has the number 0, as counting starts at 1, so the caller may pass it on to the
    // other methods without effect.
    if (frames->empty()) return 0;
    std::lock_guard guard{lock};
    makeRoom();
    // This must come before the new voice is added, or it would count itself.
    if (!loops) volume *= shareOfRepeat(frames);
    Voice& voice = voices.emplace_back();
    voice.sound = ++lastSound;
    voice.effect = frames;
    voice.loops = loops;
    voice.pitch = pitch;
    voice.volume = voice.target = volume;
    return voice.sound;
}

// One effect too many silences the oldest one that does not loop.
void Speaker::makeRoom() {
    // New voices go to the end and removing keeps the order, so the first match is the oldest. The
    // caller holds the lock.
    auto isEffect = [](const Voice& voice) { return voice.effect && !voice.loops; };
    if (std::count_if(voices.begin(), voices.end(), isEffect) >= mostEffects)
        voices.erase(std::find_if(voices.begin(), voices.end(), isEffect));
}

// Equal waves add up to a blast. With 1, 1/4, 1/9... of the volume, any number stays below 1.65 times the first.
float Speaker::shareOfRepeat(const Frames& effect) const {
    // The third start within 0.05 seconds finds two others, so its turn is 3 and its share 1/9.
    auto startsNow = [&](const Voice& voice) {
        return voice.effect == effect && !voice.loops && !voice.isEnding && voice.position < sameMoment * rate;
    };
    auto turn = 1 + std::count_if(voices.begin(), voices.end(), startsNow);
    return 1 / float(turn * turn);
}

void Speaker::stop(int sound) {
    std::lock_guard guard{lock};
    for (Voice& voice : voices)
        if (voice.effect && voice.sound == sound) {
            // Not erased at once, as a wave cut off in the middle clicks; mix fades it out over
            // the shortest time.
            voice.fade(0, 0);
            voice.isEnding = true;
        }
}

int Speaker::playMusic(const std::filesystem::path& music, float volume, float fadeSeconds) {
    // This marks all music as ending, also the one asked for, which the loop below then takes
    // back. It locks by itself, so it can't be called under the guard.
    stopMusic(fadeSeconds);
    {
        std::lock_guard guard{lock};
        for (Voice& voice : voices)
            if (voice.music && voice.file == music) {
                voice.isEnding = voice.isPaused = false;
                // The fade starts from the volume the voice has now, so music that was half faded
                // out comes back without a jump.
                voice.fade(volume, fadeSeconds);
                return voice.sound;
            }
    }
    auto decoder = std::make_unique<Decoder>(music);
    if (!decoder->isOpen()) return 0;
    std::lock_guard guard{lock};
    Voice& voice = voices.emplace_back();
    voice.music = std::move(decoder);
    voice.file = music;
    voice.loops = true;
    voice.volume = 0;
    voice.fade(volume, fadeSeconds);
    return voice.sound = ++lastSound;
}

void Speaker::stopMusic(float fadeSeconds) {
    std::lock_guard guard{lock};
    for (Voice& voice : voices)
        if (voice.music && !voice.isEnding) {
            voice.fade(0, fadeSeconds);
            voice.isEnding = true;
        }
}

bool Speaker::isPlaying(int sound) {
    std::lock_guard guard{lock};
    return std::ranges::any_of(voices, [&](const Voice& voice) { return voice.sound == sound && !voice.isEnding; });
}

// A number whose voice has gone matches nothing, and the call has no effect.
template <class T>
void Speaker::set(int sound, T Voice::*field, T value) {
    std::lock_guard guard{lock};
    for (Voice& voice : voices)
        if (voice.sound == sound) voice.*field = value;
}

void Speaker::setGain(int sound, float gain) { set(sound, &Voice::gain, gain); }
void Speaker::setPan(int sound, float pan) { set(sound, &Voice::pan, std::clamp(pan, -1.f, 1.f)); }
void Speaker::setLoops(int sound, bool loops) { set(sound, &Voice::loops, loops); }
void Speaker::setPaused(int sound, bool paused) { set(sound, &Voice::isPaused, paused); }
void Speaker::setRests(int sound, bool rests) { set(sound, &Voice::rests, rests); }

void Speaker::setEffectsVolume(float volume) {
    std::lock_guard guard{lock};
    effectsVolume = volume;
}

void Speaker::setMusicVolume(float volume) {
    std::lock_guard guard{lock};
    musicVolume = volume;
}

void Speaker::rest(bool on) {
    std::lock_guard guard{lock};
    restingTarget = on ? 0 : 1;
}

void Speaker::pause(bool on) {
    if (device) SDL_PauseAudioDevice(device, on);
}

void Speaker::mix(std::span<float> samples) {
    std::fill(samples.begin(), samples.end(), 0.f);
    std::lock_guard guard{lock};
    block.resize(samples.size() / 2);
    // After rest(true) the first call goes from 1 to 0 across its block. In the next one both are
    // 0, and the resting voices are no longer read.
    const float restedFrom = std::exchange(restingVolume, restingTarget);  // fades within this call
    std::erase_if(voices, [&](Voice& voice) {
        // A voice that is not read keeps its place. If it is ending it is removed now, since its
        // fade would not move on.
        if (voice.isPaused || (voice.rests && restedFrom == 0 && restingTarget == 0)) return voice.isEnding;
        std::size_t count = voice.read(block);
        // Dividing by 32768 brings 16-bit samples to the range of -1 to 1.
        const float loudness = (voice.music ? musicVolume : effectsVolume) * voice.gain / 32768;
        // In the middle both sides are at full volume, and pan only lowers the far one: 0.5 gives
        // left 0.5 and right 1.
        const float left = loudness * std::min(1 - voice.pan, 1.f), right = loudness * std::min(1 + voice.pan, 1.f);
        for (std::size_t i = 0; i < count; ++i) {
            if (voice.volume != voice.target) {
                float next = voice.volume + voice.step;
                // A step that would pass the target lands on it: from 0.9 with a step of 0.2
                // towards 1, 1.1 becomes 1. The test for 0 below needs this exact hit.
                voice.volume = (voice.step > 0) == (next < voice.target) ? next : voice.target;
            }
            float now = voice.volume;
            if (voice.rests) now *= std::lerp(restedFrom, restingTarget, float(i) / float(block.size()));
            samples[i * 2] += block[i].left * now * left;
            samples[i * 2 + 1] += block[i].right * now * right;
        }
        return count < block.size() || (voice.isEnding && voice.volume == 0);
    });
    // Several loud voices can add up to more than the device's range.
    for (float& sample : samples) sample = std::clamp(sample, -1.f, 1.f);
}
