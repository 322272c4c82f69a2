/*
 * Registers the tea house's arrivals, rare guest and gift box with Types.
 */
#include "stall/dimsum/rare_guest.h"

namespace dimsum {
void addTypes() {
    Types::add<TeaHouseArrivals>();
    Types::add<RareGuest>();
    Types::add<GiftBox>();
}
}  // namespace dimsum
