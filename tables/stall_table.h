#pragma once

#include "engine/core/clock.h"
#include "tables/menu.h"
#include "tables/rows.h"
#include "tables/shop_rules.h"

#include <algorithm>

// A line of assets/stalls/NAME.xml: a dish, drink, ingredient or piece of equipment that the shop improves.
struct ItemLine {
    std::string name, title;
    std::vector<int> from;  // levels that bring it; 1: owned from the start
    std::string category = "Food";
    float price = 0;                    // coins; equipment has none
    float benefit = 1;                  // of each step
    float cost = 1;                     // times the coins of the steps
    std::vector<std::string> drawings;  // after each step; the last one stays
    // Objects of the play scene: come with it, come with its second step, look better with each step.
    std::vector<std::string> brings, second, changes;
    static void describe(Type<ItemLine>&);
};

// Each item is improved in these steps. Two numbers are those of items that come with the first and the last level.
struct StepLine {
    Vec2 coins;
    int gems = 0, experience = 0;
    Vec2 playerLevel;
    static void describe(Type<StepLine>&);
};

// All numbers of a classic stall. The rows that the game reads are made from the few lines of its file.
class StallTable {
public:
    static StallTable& of(const std::string& stall);  // "Kitchen"; read on first use
    static StallTable& here();                        // of the stall whose scene runs
    static StallTable read(const std::string& stall);

    std::vector<UpgradeItem> upgradeItem, upgradeInteriorItem;
    std::vector<PriceData> priceData;
    std::vector<MaxCookTime> maxCookTime;
    LevelScoreData levelScoreData;
    StallSave save = nullptr;

    // The level chosen or being played. Levels count from 0 here, as everywhere in play.
    int level() const { return currentLevel; }
    static void forgetLevels();  // of all stalls: the player starts over
    void setLevel(int level) { currentLevel = std::clamp(level, 0, levels.count - 1); }

    // What the guests of a level order, guest by guest.
    using Guest = std::vector<const MenuOrder*>;
    std::vector<Guest> guests(int level) const;
    Seconds interval(int level) const;
    int guestsAtOnce(int level) const;

    int lastWithNews(int level) const;  // the newest level that brought an item, from 1
    // The items that the level brings, with those of the levels before it that brought nothing new.
    std::vector<std::string> unlockedAt(int level) const;

    float price(const MenuOrder& order) const;  // before any upgrade
    std::vector<std::string> itemsFor(const MenuOrder& order) const;

    const MenuWord* findWord(const std::string& name) const;  // nullptr: none

    std::vector<ItemLine> item;
    std::vector<StepLine> step;
    std::vector<MenuWord> word;
    std::vector<MenuOrder> order;
    LevelRule levels;
    ShopRules shops;
    static void describe(Type<StallTable>&);

private:
    void makeItems();
    void makeLevels();
    const Crowd& crowd(int level) const;

    int currentLevel = 0;
};
