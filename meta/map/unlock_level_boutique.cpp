/*
 * Opens the level after the current one and raises the level count in the Kitchen's record.
 */
#include "meta/map/unlock_level_boutique.h"

#include "save/save_data.h"
#include "tables/stall_table.h"

void UnlockLevelBoutique::checkCurrentLevel(StallTable& boutique) {
    if (boutique.level() >= levelAmount) return;
    currentLevel = boutique.level();
    unlockNextLevel(boutique);
}

void UnlockLevelBoutique::unlockNextLevel(StallTable& boutique) {
    // Counted from 0, with 30 levels: 28 still opens index 29, while 29 has no successor and
    // leaves the count alone.
    if (currentLevel + 1 >= levelAmount) return;
    boutique.levelScoreData.levelScoring.at(currentLevel + 1).unlock() = 1;
    ++SaveData::gameData().kitchenData.level;  // the profile's count of levels lies in the Kitchen's record
}

void UnlockLevelBoutique::describe(Type<UnlockLevelBoutique>& type) {
    type.field("levelAmount", &UnlockLevelBoutique::levelAmount)
        .field("currentLevel", &UnlockLevelBoutique::currentLevel, "from 0");
}
