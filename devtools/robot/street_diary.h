#pragma once

#include "devtools/robot/robot.h"
#include "engine/core/clock.h"
#include "foundation/date_time.h"

#include <array>

// The stalls in their order along the map's road, which is one that the rules allow.
inline constexpr std::array streetOrder{
    ShopName::Kitchen, ShopName::Boutique, ShopName::Breakfast, ShopName::Snack,        ShopName::Grill,
    ShopName::Burger,  ShopName::Noodles,  ShopName::Sarawak,   ShopName::NewNasiLemak, ShopName::Dimsum,
    ShopName::Indian,  ShopName::LokLok,   ShopName::Bakery,    ShopName::Pizza};

// A day of the robot: it sits down at noon and at seven, and plays five levels each time.
inline constexpr std::array sittingHours{12, 19};
inline constexpr int levelsPerSitting = 5;

// What the robot has seen of one stall.
struct StallNotes {
    int sittingsWaited = 0;  // for its gems
    int gemsPaid = 0;

    bool hasArrived = false;
    int coinsOnArrival = 0, playerLevelOnArrival = 0;
    int upgrades = 0, upgradesAffordable = 0;  // steps on sale; how many that wallet buys, the cheapest first
    int playerLevelAsked = 0;                  // by the most demanding step

    int levelsPlayed = 0;  // with those that were played again
    int playerLevelAtEnd = 0;
    RobotScore score;

    float daysWaited() const { return static_cast<float>(sittingsWaited) / sittingHours.size(); }
};

// What a player would miss after a restart.
struct Possessions {
    float coins = 0;
    int gems = 0, boosts = 0, playerLevel = 0, experience = 0, stars = 0, upgrades = 0, openStalls = 0;
    bool operator==(const Possessions&) const = default;
};

// The achievements, or the daily tasks, by their place in the table.
struct GoalNotes {
    int all = 0;
    std::array<bool, 100> wasClaimed{};
    int claimed() const { return static_cast<int>(std::ranges::count(wasClaimed, true)); }
};

// All that the robot remembers from one start of the game to the next. It lies in memory that processes share, so it
// holds no pointers, strings or vectors.
struct StreetDiary {
    Seconds pace = 1;
    bool wantsAllStars = false;

    DateTime now;
    int sitting = 0, levelsInSitting = 0, starts = 0;
    Possessions atClosing;

    std::size_t stallsDone = 0;
    std::array<StallNotes, streetOrder.size()> stalls;
    int lastPlayerLevel = 0;
    int carnivalDay = 0;  // 0: it is still to come
    RobotScore carnival;
    GoalNotes achievements, tasks;
    int freeGems = 0, busTrips = 0, presents = 0, wheelTurns = 0;
    int timesClosedInLesson = 0;
    bool wasClosedInLesson = false;  // the last time

    int reports = 0;
    bool isFinished = false;

    int day() const { return sitting / static_cast<int>(sittingHours.size()) + 1; }
};

// What the game's tables must allow, and didn't on this road: a sentence for each.
std::vector<std::string> brokenDemands(const StreetDiary& diary);
