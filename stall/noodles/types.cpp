/*
 * Registers the soup pot, the pantry, the kuih tray and the item shop with Types.
 */
#include "stall/noodles/counter.h"
#include "stall/noodles/shop.h"
#include "stall/noodles/soup_pot.h"

namespace noodles {
void addTypes() {
    Types::add<SoupPot>();
    Types::add<NoodlesPantry>();
    Types::add<KuihRempahTray>();
    Types::add<NoodlesItemShop>();
}
}  // namespace noodles
