/*
 * Lets food that is a whole recipe by itself replace loose ingredients, and chooses the sound when
 * something is added. take() clears the pan before Cooker::take() sees the food.
 */
#include "stall/sarawak/frying_pan.h"

#include "foundation/sound/sound_handler.h"

namespace sarawak {
bool SarawakFryingPan::friesByItself(const Foods& foods) const {
    return takesByDrop(foods[0]) && std::ranges::count(recipe, foods, &Recipe::from) > 0;
}

bool SarawakFryingPan::take(Draggable& thing) {
    if (!current() && !isOut() && Portion::edible(thing) && friesByItself(thing.foods)) empty();
    return Cooker::take(thing);
}

void SarawakFryingPan::filled() {
    // With a recipe of one food, two inside and the pan still raw, this is true: Cooker::filled()
    // is skipped and only the sound is played.
    bool friesAlong = current() && inside().size() > current()->from.size() && doneness() == Doneness::raw;
    if (!friesAlong) Cooker::filled();
    if (friesAlong || !current()) SoundHandler::playSound(Sound::foodDown);
}
}  // namespace sarawak
