#pragma once

#include "save/game_data_player_prefs.h"

// The player has already been told of the map's new stalls, so that no announcement stands in the way.
inline void knowTheNewStalls() {
    GameDataPlayerPrefs::setInt("NewStall_Burger", 1);
    GameDataPlayerPrefs::setString("NewStallRelease", "NewNasiLemak");
}
