#include "meta/tasks/goal.h"

const Names& namesOf(AchievementType) {
    static const Names names{{"Level", 0},    {"BreakfastLevel", 1},    {"PlayerLevel", 2}, {"Money", 3},
                             {"Customer", 4}, {"CustomerBreakfast", 5}, {"SnackLevel", 6},  {"CustomerSnack", 7}};
    return names;
}

void Goal::describe(Type<Goal>& type) {
    type.field("name", &Goal::achieveName,
               "key of its title, and of its record in the player's file: must never change")
        .field("text", &Goal::description)
        .field("drawing", &Goal::sprite)
        .field("type", &Goal::type)
        .field("target", &Goal::condition)
        .field("coins", &Goal::rewardMoney)
        .field("experience", &Goal::rewardExp);
}

void GoalList::describe(Type<GoalList>& type) { type.field("goal", &GoalList::goal); }
