/*
 * Copies the stall's cooking times into GameplayData, where the utensils read them back.
 */
#include "stall/breakfast/level_breakfast.h"

#include "engine/core/named.h"
#include "stall/engine/blackboard.h"

void LevelBreakfast::setCookingTimes() {
    enum Row { fryer, toaster, eggBoiler, dispensers };
    GameplayData::maxCookCakoi = cookingTime(fryer);
    GameplayData::maxCookToast = cookingTime(toaster);
    GameplayData::maxBoilTelur = cookingTime(eggBoiler);
    GameplayData::maxRefillDrink = cookingTime(dispensers);
    // Level 0 leaves one egg slot, level 1 and above give two.
    GameplayData::maxEggSlots = findNamed(stall.upgradeItem, "EggCooker")->level() > 0 ? 2 : 1;
}
