#include "stall/boutique/arrivals.h"
#include "stall/boutique/menus.h"

namespace boutique {
void addTypes() {
    Types::add<Booth>();
    Types::add<BoutiqeData>();
    Types::add<BoutiqueLocation>();
    Types::add<Cashier>();
    Types::add<CustomerStuff>();
    Types::add<Furnishing>();
    Types::add<InteriorUpgradeBoutique>();
    Types::add<LevelManagerBoutique>();
    Types::add<LevelScoreBoutique>();
    Types::add<Player>();
    Types::add<Shelf>();
    Types::add<SpawnCustomerBoutique>();
    Types::add<TouchBoutique>();
    Types::add<UpgradeManagerBoutique>();
    Types::add<WalkingFigure>();
    Types::add<WishBubble>();
}
}  // namespace boutique
