#pragma once

#include "save/game_data.h"

// What is counted for a goal.
enum class AchievementType {
    Level,
    BreakfastLevel,
    PlayerLevel,
    Money,
    Customer,
    CustomerBreakfast,
    SnackLevel,
    CustomerSnack
};
const Names& namesOf(AchievementType);

// Something to reach, which then pays once: an achievement, or a task of a day.
struct Goal {
    std::string achieveName;  // key of its title, and of its record in the player's file: must never change
    std::string description;  // key of a text; {0}: the condition
    std::string sprite;       // drawing
    AchievementType type = AchievementType::Level;
    int condition = 1;  // how many it takes
    float rewardMoney = 0;
    int rewardExp = 0;
    static void describe(Type<Goal>& type);
};

struct GoalList {
    std::vector<Goal> goal;
    static void describe(Type<GoalList>& type);
};
