#pragma once

#include "engine/core/clock.h"
#include "tables/menu.h"
#include "tables/rows.h"
#include "tables/shop_rules.h"

#include <algorithm>
#include <optional>

struct Stall;

// A line of assets/stalls/NAME.xml: a dish, drink, ingredient or piece of equipment that the shop improves.
struct ItemLine {
    std::string name;
    std::string title;      // names its text, and its row of prices or cooking times; none: its name does
    std::vector<int> from;  // levels that bring it; 1: owned from the start; none: no level does
    std::string category = "Food";
    Improves improves = Improves::byCategory;
    float price = 0;                    // coins; equipment has none
    float start = 0;                    // its burn time or amount before any step
    float benefit = 1;                  // of each step
    float searchingTime = 0;            // seconds at its shelf, where the heroine fetches it
    float secondBenefit = 0;            // seconds that each step takes off those
    float cost = 1;                     // times the coins of the steps
    int steps = 3;                      // at most
    std::vector<std::string> drawings;  // after each step; the last one stays

    // Objects of the play scene, beside the one of its own name.
    std::vector<std::string> brings;      // come with it
    std::vector<std::string> second;      // come with its second step
    std::vector<std::string> onePerStep;  // come one after the other
    std::vector<std::string> changes;     // look better with each step

    Origin written;
    static void describe(Type<ItemLine>&);
};

// Each item is improved in these steps. Two numbers are those of items that come with the first and the last level.
struct StepLine {
    Vec2 coins;
    int gems = 0, experience = 0;
    bool both = false;  // costs the coins and the gems
    Vec2 playerLevel;
    static void describe(Type<StepLine>&);
};

// All numbers of a stall. The rows that the game reads are made from the few lines of its file.
class StallTable {
public:
    static StallTable& of(const std::string& stall);  // "Kitchen"; read on first use
    static StallTable& here();                        // of the stall whose scene runs
    static StallTable read(const std::string& stall);
    static void handIn(const std::string& stall, StallTable table);  // for a stall that has no file of its own

    const Stall* stall = nullptr;  // whose file it is
    FoodTable foods;
    std::vector<UpgradeItem> upgradeItem, upgradeInteriorItem;
    std::vector<PriceData> priceData;
    std::vector<MaxCookTime> maxCookTime;
    LevelScoreData levelScoreData;
    StallSave save = nullptr;
    void keepIn(StallSave record);  // all its rows

    // The level chosen or being played. Levels count from 0 here, as everywhere in play.
    int level() const { return currentLevel; }
    static void forgetLevels();  // of all stalls: the player starts over
    void setLevel(int level) { currentLevel = std::clamp(level, 0, levels.count - 1); }

    // Values as the player's purchases have left them. A row or item that isn't there counts 0.
    float price(const std::string& row) const;
    Seconds time(const std::vector<std::string>& rows) const;  // their sum
    int steps(const std::string& item) const;
    float value(const UpgradeItem& item) const;   // of what it improves
    Seconds morePatience() const;                 // by the dining room
    void improve(const UpgradeItem& item) const;  // by its next step

    // A stall may call a thing in its own way: the text "snack/Wok" if there is one, else "Wok".
    std::string textKey(const std::string& thing) const;
    std::string textKey(const UpgradeItem& item) const { return textKey(item.descriptionName); }

    // The wait for a thing of the dining room.
    StallRecord& timers() const;
    std::string timerName(const UpgradeItem& item) const { return shops.timerPrefix + item.name; }

    // What the guests of a level order, guest by guest.
    using Orders = std::vector<const MenuOrder*>;
    std::vector<Orders> guests(int level) const;
    Seconds interval(int level) const;
    int guestsAtOnce(int level) const;

    int lastWithNews(int level) const;  // the newest level that brought an item, from 1
    std::vector<std::string> unlockedAt(int level) const;

    // What the words of an order mean. None: a word is unknown, or they ask for nothing.
    std::optional<Foods> foodsOf(const std::string& dish, const std::vector<std::string>& sides) const;
    float firstPrice(const MenuOrder& order) const;  // before any upgrade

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
    float meanPrice(int level) const;
    const Crowd& crowd(int level) const;
    Orders newest(int level, bool drinks) const;
    float benefitOf(const std::string& row) const;

    int currentLevel = 0;
};
