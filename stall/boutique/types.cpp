/*
 * Registers the boutique's types. Stop is not among them: its serve is pure virtual, so no plain
 * Stop can be made, and the classes built on it are added instead.
 */
#include "stall/boutique/arrivals.h"
#include "stall/boutique/menus.h"

namespace boutique {
void addTypes() {
    Types::add<Booth>();
    Types::add<ShopFloor>();
    Types::add<WaitingArea>();
    Types::add<Cashier>();
    Types::add<Customer>();
    Types::add<Furnishing>();
    Types::add<BoutiqueInteriorShop>();
    Types::add<BoutiqueLevelList>();
    Types::add<BoutiqueResult>();
    Types::add<Heroine>();
    Types::add<Shelf>();
    Types::add<BoutiqueArrivals>();
    Types::add<BoutiqueTouch>();
    Types::add<BoutiqueItemShop>();
    Types::add<WalkingFigure>();
    Types::add<WishBubble>();
}
}  // namespace boutique
