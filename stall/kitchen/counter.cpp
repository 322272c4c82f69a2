#include "stall/kitchen/counter.h"

#include "engine/core/named.h"

namespace kitchen {
float BinControl::priceOfRow(const std::string& row) const {
    auto* item = findNamed(StallTable::here().upgradeItem, row);
    float again = item && item->level() > 0 ? item->upgradeStat[item->level() - 1].benefit : 0;
    return Pantry::priceOfRow(row) + again;
}

bool CookOther::take(Draggable& thing) {
    auto* portion = Portion::edible(thing);
    if (!portion || portion->foods != Foods{sauce}) return false;
    hasSauce = true;
    portion->use();
    if (wants({sauce})) add({sauce});
    return true;
}

void CookOther::filled() {
    if (hasSauce && wants({sauce}))
        add({sauce});
    else
        Cooker::filled();
}

void CookOther::used() {
    if (has(inside(), sauce)) hasSauce = false;
    Cooker::used();
}
}  // namespace kitchen
