#pragma once

#include "save/save_data.h"

// The player's numbers, as the save that is loaded has them, and what the player levels ask for.
class OtherData {
public:
    // Change coins, gems and experience by GUIManager only: it shows them, and tells achievements and tasks.
    static float totalMoney() { return SaveData::gameData().totalMoney; }
    static int gems() { return SaveData::gameData().gems; }
    static int playerExp() { return SaveData::gameData().playerExp; }                          // towards the next level
    static int playerLevel() { return SaveData::gameData().playerLevel; }                      // 0 is the first
    static NeverNegative<float>& moneyCollect() { return SaveData::gameData().moneyCollect; }  // in the running level

    // Older versions noted their announcement of a new stall under other keys. Deletes what is of no use any more.
    // True: the player has seen that announcement, and gets no other.
    static bool tidyTutorialNewStall();

    static int maxPlayerExp();  // more than this leaves the level
    static int totalPlayerLevel();
};

// assets/player/levels.xml: entry i is the experience that must be exceeded to leave player level i.
struct PlayerExpEachLevel {
    std::vector<int> maxPlayerExp;
    static void describe(Type<PlayerExpEachLevel>&);
};
