/*
 * Looks up the experience a player level asks for, in a table read from XML at first use, and
 * clears old announcement keys.
 */
#include "save/other_data.h"

#include "engine/data/xml.h"
#include "save/game_data_player_prefs.h"

static const std::vector<int>& levels() {
    static const std::vector<int> read = [] {
        PlayerExpEachLevel table;
        readXml("player/levels.xml", table);
        // An empty table would give the clamp in maxPlayerExp() an upper bound of -1, and no entry
        // to return.
        if (table.maxPlayerExp.empty()) table.maxPlayerExp = {100};
        return table.maxPlayerExp;
    }();
    return read;
}

bool OtherData::tidyTutorialNewStall() {
    GameDataPlayerPrefs::deleteKey("NewStall_Sarawakian");
    const bool seen = GameDataPlayerPrefs::getInt("NewStall_Indian", 0) == 1;
    if (!seen) GameDataPlayerPrefs::deleteKey("NewStall_Indian");
    return seen;
}

// Levels past the table use its last entry: with 3 entries, level 7 reads index 2.
int OtherData::maxPlayerExp() { return levels()[std::clamp(playerLevel(), 0, totalPlayerLevel() - 1)]; }
int OtherData::totalPlayerLevel() { return static_cast<int>(levels().size()); }

void PlayerExpEachLevel::describe(Type<PlayerExpEachLevel>& type) {
    type.field("maxPlayerExp", &PlayerExpEachLevel::maxPlayerExp, "experience to exceed at each player level");
}
