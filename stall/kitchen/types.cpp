#include "stall/kitchen/counter.h"
#include "stall/kitchen/random_orders.h"
#include "stall/kitchen/shops.h"
#include "stall/kitchen/steamer.h"

namespace kitchen {
void addTypes() {
    Types::add<CookOther>();
    Types::add<DecideDishRandomly>();
    Types::add<InteriorUpgradeKitchen>();
    Types::add<LevelManagerKitchen>();
    Types::add<Possibilities>();
    Types::add<RandomArrivals>();
    Types::add<SteamerBowl>();
    Types::add<SteamerDoor>();
    Types::add<UpgradeManagerKitchen>();
}
}  // namespace kitchen
