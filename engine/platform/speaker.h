#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <mutex>
#include <span>
#include <string>
#include <thread>
#include <vector>

// Plays .ogg files. Without a sound device it is silent, says so once, and everything else goes on.
// Volumes are 0 to 1. A file that is missing or broken is logged and not heard.
class Speaker {
public:
    static constexpr int rate = 44100;

    static bool canPlay(const std::filesystem::path& file);

    Speaker();
    ~Speaker();

    // Reads all sounds of a folder in the background, so that none is late when it is first played.
    void prepare(const std::filesystem::path& folder);

    // The number is for `stop`, which ignores a sound that has ended.
    // Pitch 1.06 is half a tone higher, and so much quicker.
    // However often an effect starts in the same moment, it is little louder than once. Loops add up.
    int play(const std::filesystem::path& effect, float volume = 1, float pitch = 1, bool loops = false);
    void stop(int sound);

    // Loops without a gap. What played before fades out while this fades in; if it is this one, it goes on.
    int playMusic(const std::filesystem::path& music, float volume = 1, float fadeSeconds = 0);
    void stopMusic(float fadeSeconds = 0);

    // For an effect or music that plays, by its number.
    bool isPlaying(int sound);
    void setGain(int sound, float gain);  // on top of its volume
    void setPan(int sound, float pan);    // -1: only left, 1: only right
    void setLoops(int sound, bool loops);
    void setPaused(int sound, bool paused);
    void setRests(int sound, bool rests);  // whether it stands still during the game's pause

    // The player's own settings, on top of each sound's volume.
    void setEffectsVolume(float volume);
    void setMusicVolume(float volume);

    // The game's pause. Sounds that rest then go on afterwards where they were.
    void rest(bool on);

    // While the game is in the background.
    void pause(bool on);

    // The next moment of everything that plays, left and right in turn. The device calls it; so may tests.
    void mix(std::span<float> samples);

private:
    struct Frame;
    struct Decoder;
    struct Voice;
    using Frames = std::shared_ptr<const std::vector<Frame>>;

    Frames find(const std::filesystem::path& effect);
    void makeRoom();
    float shareOfRepeat(const Frames& effect) const;
    template <class T>
    void set(int sound, T Voice::*field, T value);

    std::mutex lock;  // over the voices and volumes: the device has its own thread
    std::vector<Voice> voices;
    std::vector<Frame> block;
    float effectsVolume = 1, musicVolume = 1;
    float restingVolume = 1, restingTarget = 1;  // of the sounds that rest in a pause
    int lastSound = 0;
    std::uint32_t device = 0;

    std::mutex effectsLock;
    std::map<std::string, Frames> effects;
    std::jthread preparing;
};
