/*
 * Adds up the Kitchen's cooking times, where each food needs its own utensil and then the stove.
 */
#include "stall/kitchen/level_kitchen.h"

#include "stall/engine/blackboard.h"

void LevelKitchen::setCookingTimes() {
    // These are row numbers in maxCookTime, from wok as 0 to pan as 5, so their order must follow
    // the table.
    enum Row { wok, fryer, pots, stove, dispensers, pan };
    GameplayData::maxCookAyam = cookingTime(fryer) + cookingTime(stove);
    GameplayData::maxCookOther = cookingTime(wok) + cookingTime(stove);
    GameplayData::maxCookPot = cookingTime(pots) + cookingTime(stove);
    GameplayData::maxCookRoti = cookingTime(pan) + cookingTime(stove);
    GameplayData::maxRefillDrink = cookingTime(dispensers);
}
