#include "stall/burger/shop.h"
#include "stall/burger/stacks.h"

namespace burger {
void addTypes() {
    Types::add<ChangeDishesSpritesBurger>();
    Types::add<Crown>();
    Types::add<UpgradeManagerBurger>();
}
}  // namespace burger
