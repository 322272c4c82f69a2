#include "stall/kitchen/bin_control.h"
#include "stall/kitchen/level_kitchen.h"
#include "stall/kitchen/random_orders.h"
#include "stall/kitchen/shops.h"
#include "stall/kitchen/steamer.h"
#include "stall/kitchen/utensils.h"

namespace kitchen {
void addTypes() {
    Types::add<BinControl>();
    Types::add<CookAyam>();
    Types::add<CookDalca>();
    Types::add<CookKari>();
    Types::add<CookKurma>();
    Types::add<CookOther>();
    Types::add<CookRoti>();
    Types::add<DecideDishRandomly>();
    Types::add<InteriorUpgradeKitchen>();
    Types::add<LevelKitchen>();
    Types::add<LevelManagerKitchen>();
    Types::add<Possibilities>();
    Types::add<SteamerBowl>();
    Types::add<SteamerDoor>();
    Types::add<UpgradeManagerKitchen>();
}
}  // namespace kitchen
