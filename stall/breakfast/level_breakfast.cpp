#include "stall/breakfast/level_breakfast.h"

#include "stall/engine/blackboard.h"

void LevelBreakfast::setCookingTimes() {
    enum Row { fryer, toaster, eggBoiler, dispensers };
    GameplayData::maxCookCakoi = cookingTime(fryer);
    GameplayData::maxCookToast = cookingTime(toaster);
    GameplayData::maxBoilTelur = cookingTime(eggBoiler);
    GameplayData::maxRefillDrink = cookingTime(dispensers);
    auto boiler = std::ranges::find(stall.upgradeItem, "EggCooker", &UpgradeItem::name);
    GameplayData::maxEggSlots = boiler->level() > 0 ? 2 : 1;
}
