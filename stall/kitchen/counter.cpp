/*
 * Remembers sauce in hasSauce across fillings: take sets it, filled adds the sauce again where it
 * is wanted, and used clears it after a dish that held it.
 */
#include "stall/kitchen/counter.h"

namespace kitchen {
bool SauceWok::take(Draggable& thing) {
    auto* portion = Portion::edible(thing);
    if (!portion || portion->foods != Foods{sauce}) return false;
    hasSauce = true;
    portion->use();
    if (wants({sauce})) add({sauce});
    return true;
}

void SauceWok::filled() {
    if (hasSauce && wants({sauce}))
        add({sauce});
    else
        Cooker::filled();
}

void SauceWok::used() {
    // Looks inside before the base call, which may change the contents.
    if (has(inside(), sauce)) hasSauce = false;
    Cooker::used();
}
}  // namespace kitchen
