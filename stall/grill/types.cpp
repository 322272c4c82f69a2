/*
 * Registers the grill's own components, beside those that stalls share.
 */
#include "stall/grill/brazier.h"
#include "stall/grill/curry_puff_tray.h"

namespace grill {
void addTypes() {
    Types::add<Brazier>();
    Types::add<CurryPuffTray>();
}
}  // namespace grill
