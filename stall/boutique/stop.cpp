/*
 * Turns a stop's pixel offset into a world point and shows its turn on the badge.
 */
#include "stall/boutique/stop.h"

namespace boutique {
Vec2 Stop::standPoint() const { return object().worldPosition() + stand / pixelsPerUnit; }

void Stop::showNumber(int number) {
    badge->words = std::to_string(number);
    // A stop that takes no tap hides its number, even while on the route.
    badge->object().parent()->setActive(number > 0 && takesTap());
}

void Stop::describe(Type<Stop>& type) {
    type.base<Awaited>().field("stand", &Stop::stand).field("badge", &Stop::badge);
}
}  // namespace boutique
