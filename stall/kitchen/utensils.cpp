/*
 * Lets the wok take sauce and remember it in haveSos. take() sets the flag, drawingOf() shows it
 * on kuey teow that is still raw, and used() clears it once that dish is gone.
 */
#include "stall/kitchen/utensils.h"

// Sauce in an empty wok is there for the next kuey teow.
bool CookOther::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    if (!portion || portion->food != "sos") return false;
    haveSos = true;
    portion->use();
    show();
    sauce.done();
    return true;
}

void CookOther::used() {
    // Asked before Wok::used() runs, while food() still names the dish. Any other food leaves the
    // sauce in.
    if (food() == "kueyteow") haveSos = false;
    Wok::used();
}

std::string CookOther::drawingOf(const Dish& dish, Doneness doneness) const {
    if (dish.food == "kueyteow" && doneness == Doneness::raw && haveSos) return dish.drawing + "-sauce";
    return Wok::drawingOf(dish, doneness);
}

void CookOther::describe(Type<CookOther>& type) {
    type.base<GenericCooking>().field("sauce", &CookOther::sauce, "step of a tutorial, done by the sauce");
}
