/*
 * Registers the frying pan, the mix bowl and the stove slot with Types.
 */
#include "stall/sarawak/frying_pan.h"
#include "stall/sarawak/mix_bowl.h"
#include "stall/sarawak/stove_slot.h"

namespace sarawak {
void addTypes() {
    Types::add<SarawakFryingPan>();
    Types::add<SarawakMixBowl>();
    Types::add<StoveSlot>();
}
}  // namespace sarawak
