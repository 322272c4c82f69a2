#pragma once

#include "engine/core/clock.h"
#include "engine/core/vec.h"

#include <string>

// Sounds that scene files ask for, with volumes and switches of their own on top of the player's.
// Clips are names of files in assets/sound/effects and assets/sound/music; an empty name is ignored.
class AudioManager {
public:
    static void playSound(const std::string& clip);         // cuts off the last one that was played this way
    static void stopSound();                                // that one
    static void playSoundOneShot(const std::string& clip);  // over whatever plays
    // Heard from the side of the screen where that place of the world is. Dropped while sixteen such sounds play.
    static void playSoundAtPoint(const std::string& clip, Vec2 place);

    static float soundVolume();
    static void setSoundVolume(float volume);  // 0 to 1
    static bool isSoundMute();
    static void toggleSound(bool isMute);

    static void playMusic(const std::string& clip);
    static void crossFadeMusic(const std::string& clip, Seconds duration);  // dropped during another cross-fade
    static void fadeOutMusic(Seconds duration);
    static void stopMusic() { fadeOutMusic(0); }
    static void pauseMusic();
    static void playMusic();  // goes on after a pause, or begins the last clip anew
    static void toggleMusicLoop(bool loop);

    static float musicVolume();
    static void setMusicVolume(float volume);  // 0 to 1
    static bool isMusicMute();
    static void toggleMusic(bool isMute);
};
