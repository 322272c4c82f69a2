/*
 * Finds the free slot with the lowest number and decides when a slot shows its band.
 */
#include "stall/sarawak/stove_slot.h"

#include "engine/scene/world.h"
#include "tables/stall_table.h"

namespace sarawak {
int StoveSlot::whichSlot() {
    // 0 means none found yet, so slot numbers must start at 1. If slots 3 and 2 are free and met
    // in that order, first becomes 3, then 2.
    int first = 0;
    for (auto* slot : World::the().all<StoveSlot>())
        if (slot->isEmpty() && (!first || slot->number < first)) first = slot->number;
    return first;
}

void StoveSlot::shown() {
    Cooker::shown();
    object().child("band")->setActive(isSeen() && StallTable::here().steps(item) >= 2);
}

void StoveSlot::describe(Type<StoveSlot>& type) {
    type.base<Cooker>().field("number", &StoveSlot::number).check(&StoveSlot::problem);
}
}  // namespace sarawak
