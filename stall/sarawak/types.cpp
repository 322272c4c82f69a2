#include "stall/sarawak/frying_pan.h"
#include "stall/sarawak/mix_bowl.h"

namespace sarawak {
void addTypes() {
    Types::add<SarawakFryingPan>();
    Types::add<SarawakMixBowl>();
}
}  // namespace sarawak
