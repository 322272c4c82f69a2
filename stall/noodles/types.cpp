#include "stall/noodles/counter.h"
#include "stall/noodles/soup_pot.h"

namespace noodles {
void addTypes() {
    Types::add<SoupPot>();
    Types::add<NoodlesPantry>();
    Types::add<CoffeeDispenser>();
    Types::add<BuyKuihRempah>();
}
}  // namespace noodles
