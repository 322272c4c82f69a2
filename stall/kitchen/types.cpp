/*
 * Registers the Kitchen's components with Types in one call: the sauce wok, the steamer and its
 * bowls, the random orders and the three menus.
 */
#include "stall/kitchen/counter.h"
#include "stall/kitchen/random_orders.h"
#include "stall/kitchen/shops.h"
#include "stall/kitchen/steamer.h"

namespace kitchen {
void addTypes() {
    Types::add<SauceWok>();
    Types::add<RandomOrders>();
    Types::add<KitchenInteriorShop>();
    Types::add<KitchenLevelList>();
    Types::add<Possibilities>();
    Types::add<RandomArrivals>();
    Types::add<SteamerBowl>();
    Types::add<SteamerDoor>();
    Types::add<KitchenItemShop>();
}
}  // namespace kitchen
