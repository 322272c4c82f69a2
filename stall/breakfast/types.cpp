#include "stall/breakfast/level_breakfast.h"
#include "stall/breakfast/teh_tarik.h"
#include "stall/breakfast/utensils.h"

namespace breakfast {
void addTypes() {
    Types::add<CookCakoi>();
    Types::add<CookHalfBoilEgg>();
    Types::add<CookToast>();
    Types::add<LevelBreakfast>();
    Types::add<TehTarikDispenser>();
}
}  // namespace breakfast
