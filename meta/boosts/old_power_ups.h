#pragma once

#include "save/save_data.h"

// The catalogue of an older version of the game, whose stock still lies in players' files. Play uses power_up.h.

struct UpgradeStats {
    int gems = 0;
    float benefit = 0;
    int playerLevelNeeded = 0;
    int effectiveDuration = 0;  // seconds
    int maxStored = 0;
};

struct PowerUps {
    std::string name, descriptionName, sprite, category, description;
    float price = 0;
    std::vector<UpgradeStats> upgradeStats;
    int level = 1;
    bool unlock = true;
    int firstAmountStored = 0;  // for a player's file without a record of this name

    int& currentAmountStored() const {
        return SaveData::gameData().powerUpData.getBoosterRecord(name, level, firstAmountStored, unlock).storedAmount;
    }
};

struct PowerPriceData {
    std::string name;
    float price = 0, originalPrice = 0;

    void changeName(std::string newName) { name = std::move(newName); }
};
