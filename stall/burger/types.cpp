/*
 * Registers the burger stall's pantry, crown and shop as component types.
 */
#include "stall/burger/shop.h"
#include "stall/burger/stacks.h"

namespace burger {
void addTypes() {
    Types::add<BurgerPantry>();
    Types::add<Crown>();
    Types::add<BurgerItemShop>();
}
}  // namespace burger
