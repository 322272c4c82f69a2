#pragma once

#include "engine/core/event.h"
#include "save/game_data.h"

#include <filesystem>

// Owner of the player's progress. It changes in memory; AutoSave sees to it that it reaches the disk.
class SaveData {
public:
    // Read from the file at first use. Loading and resetting replace it: ask again each time.
    static GameData& gameData();

    // From the file, then from the cloud if its copy was played longer.
    static void load();
    // Code that keeps a value from the save must read it again now.
    static inline Event<> loadCompletedEvent;

    // False when the file could not be written; the old one is then still whole.
    static bool save();
    // Writes the file on another thread if anything has changed, or if the disk did not take the last save. Leaves the
    // cloud's copy to the next save(). False: the disk is still busy with the last one, so call again.
    static bool saveChangesInBackground();
    // The disk did not take the last save: try again, for it may have room by now.
    static bool hasFailed();

    // Deletes all progress, in the cloud first: a copy left there would undo the reset. The language stays.
    static void reset();
    // The game starts over, in "BeginningScene".
    static inline Event<> resetEvent;

    // Something the player must be told: the key of a text.
    static inline Event<const std::string&> troubleEvent;

    static bool cloudOn();
    static void setCloudOn(bool);

    static std::filesystem::path path();
    // As if the game had ended without saving.
    static void forget();
};
