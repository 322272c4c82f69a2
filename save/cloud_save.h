#pragma once

#include "engine/core/event.h"
#include "save/game_data.h"

#include <functional>

// A second copy of the save in the player's account, for a lost or a second phone.
class CloudSave {
public:
    // Signs in first if needed. Nothing when there is no copy, or no way to it.
    static void load(std::function<void(std::unique_ptr<GameData>)> answer);
    // Never over a copy that was played longer, and never asks the player to sign in.
    static void save(std::string bytes, double playTime);
    static inline Event<bool> gameDataSavedEvent;  // how that went
    static void remove(std::function<void(bool)> answer);

    // The game was away: another phone may have saved meanwhile.
    static void refresh();
    static void logout();
};
