#pragma once

#include "save/stall_records.h"

#include <vector>

// The design of a stall, row by row. What play changes (scores, prices, levels of items) lies in the player's
// file: the methods that give a reference read and write it there, starting from the value beside them.

using StallSave = StallRecord& (*)();  // the stall's part of the player's file, asked anew each time

struct LevelScoring {
    int level = 1;                                       // 1 is the first
    int scoreStar1 = 0, scoreStar2 = 0, scoreStar3 = 0;  // coins for one, two and three stars

    int maxDishOrdered = 0, noOfCustomer = 0;
    float customerWaitTime = 0;  // seconds of patience, before what the dining room adds
    float timeLevel = 0;         // seconds
    int levelEXP = 0;
    float Money = 0;  // coins paid once, beside those of the guests
    int _playerHighScore = 0;
    int _unlock = 0;
    StallSave save = nullptr;

    int& playerHighScore() const { return record().playerHighScore; }
    int& unlock() const { return record().unlock; }  // 1: can be played
    int stars(int coins) const { return (coins >= scoreStar1) + (coins >= scoreStar2) + (coins >= scoreStar3); }

private:
    LevelScoreRecord& record() const { return save().getLevelScoreRecord(level, _playerHighScore, _unlock); }
};

struct LevelScoreData {
    std::vector<LevelScoring> levelScoring;
    int collectedStars() const;
    float collectedStarProgress() const;  // from 0 to 1
};

// What a dish or drink brings. A plate costs the sum of what lies on it.
struct PriceData {
    std::string name;
    float originalPrice = 0;

    StallSave save = nullptr;

    float& price() const { return save().getPriceDataRecord(name, originalPrice).price; }
    static void describe(Type<PriceData>&);
};

struct MaxCookTime {
    std::string name;
    float _maxTime = 0;  // seconds
    StallSave save = nullptr;

    float& maxTime() const { return save().getCookingTimeRecord(name, _maxTime).maxTime; }
    static void describe(Type<MaxCookTime>&);
};

// What the steps of an item make better.
enum class Improves {
    byCategory,  // a food's price, a utensil's time
    price,
    time,      // of cooking or pouring
    burnTime,  // how much longer cooked food may wait
    amount,    // how many stand in the stall
};
const Names& namesOf(Improves);

// The step from one level of an item to the next.
struct UpgradeStat {
    float price = 0;  // coins
    int gems = 0;
    bool both = false;        // costs the coins and the gems
    std::string sprite;       // drawing
    float benefit = 0;        // coins on the price, seconds off the cooking time or, in the dining room, of patience
    float secondBenefit = 0;  // seconds off the searching time
    int exp = 0;
    int playerLevelNeeded = 0;
    float timeToFinishUpgrade = 0;  // seconds; dining room only
    static void describe(Type<UpgradeStat>&);
};

struct UpgradeItem {
    std::string descriptionName;  // text key; also names the price or cooking time that the item changes
    std::string name;
    std::string category;  // "Food", "Equipment" or "Interior"
    std::vector<UpgradeStat> upgradeStat;
    Improves improves = Improves::price;
    float start = 0;           // its burn time or amount before any step
    int from = 1;              // the level that brings it
    float _searchingTime = 0;  // seconds of work at it, where the heroine walks from place to place
    int _level = 0;
    bool _unlock = false;
    bool locked = false;  // a thing of the dining room that is not there from the start
    StallSave save = nullptr;
    Origin written;

    int& level() const;  // steps bought
    bool& unlock() const { return record().unlock; }
    bool& upgrading() const { return record().upgrading; }
    float benefit() const;  // of all steps bought
    float searchingTime() const { return record().searchingTime; }
    float searchingTimeNow() const;                             // after the steps bought
    bool givesPatience() const { return _searchingTime == 0; }  // else its steps save time
    const UpgradeStat* nextStep() const;                        // nullptr: it can't get better
    static void describe(Type<UpgradeItem>&);

private:
    UpgradeItemRecord& record() const { return save().getUpgradeItemRecord(name, _level, _unlock, _searchingTime); }
};
