/*
 * Tells the type system how goals are written in data: which word stands for which kind of count,
 * what each field is called and which values are refused. A GoalList is read as repeated "goal"
 * entries.
 */
#include "meta/tasks/goal.h"

#include "engine/draw/atlas.h"
#include "foundation/texts/localization_manager.h"

const Names& namesOf(AchievementType) {
    // The numbers must follow the order of the enum; a kind added there needs its pair here.
    static const Names names{{"Level", 0},    {"BreakfastLevel", 1},    {"PlayerLevel", 2}, {"Money", 3},
                             {"Customer", 4}, {"CustomerBreakfast", 5}, {"SnackLevel", 6},  {"CustomerSnack", 7}};
    return names;
}

void Goal::describe(Type<Goal>& type) {
    type.noNegatives()
        .field("name", &Goal::achieveName,
               "key of its title, and of its record in the player's file: must never change",
               {.isName = true, .missing = missingText})
        .field("text", &Goal::description, {.needed = true, .missing = missingText})
        .field("drawing", &Goal::sprite, {.needed = true, .missing = missingDrawing})
        .field("type", &Goal::type)
        .field("target", &Goal::condition, {.least = 1})
        .field("coins", &Goal::rewardMoney, {.needed = true})
        .field("experience", &Goal::rewardExp);
}

void GoalList::describe(Type<GoalList>& type) { type.field("goal", &GoalList::goal); }
