#include "stall/kitchen/counter.h"

namespace kitchen {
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
