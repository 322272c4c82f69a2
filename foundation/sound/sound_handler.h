#pragma once

#include "engine/data/type.h"

// Places in assets/sound/table.xml, which says what is heard.
enum class Sound {
    plate,  // two clips, to take turns with
    counter,
    foodDone,
    foodDown,
    cookingStarts = 6,  // clip 0: into hot oil, 1: into a pan
    coins,
    click,
    upgrade,
    levelWon,
    gemWon,
    grillCounter,
};
enum class Music { menu, play };

// All that is heard goes through here. Each file has its own loudness, and most effects vary a little in pitch.
// The game's pause silences what plays; afterwards it goes on. Buttons and what begins in the pause are heard.
class SoundHandler {
public:
    static void readTable();  // else it is read for the first sound

    // The number is for stop; 0: nothing to hear.
    static int playSound(Sound sound, int clip = 0);
    static int playSound(const std::string& file, float volume = 1);  // assets/sound/effects/file.ogg
    static int playLoop(const std::string& file, float volume = 1);
    static void stop(int sound);
    static bool exists(const std::string& file);  // among the effects

    static void playPress(bool canBeUsed);  // a finger came down on a button

    static void playSoundBGM(Music music);
    static int playMusic(const std::string& file, float fadeSeconds = 0);  // assets/sound/music/file.ogg
    static bool musicExists(const std::string& file);
};
