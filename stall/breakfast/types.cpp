#include "stall/breakfast/types.h"

#include "stall/breakfast/level_breakfast.h"
#include "stall/breakfast/teh_tarik.h"
#include "stall/breakfast/utensils.h"

void addBreakfastTypes() {
    Types::add<CookCakoi>();
    Types::add<CookHalfBoilEgg>();
    Types::add<CookToast>();
    Types::add<LevelBreakfast>();
    Types::add<TehTarikDispenser>();
}
