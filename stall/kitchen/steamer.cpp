/*
 * Stores cooked curry in numbered bowls and hands it out again. The door's take() fills the first
 * empty bowl and uses up the portion. When a bowl offers its curry it only looks empty: its
 * content stays until used() clears it or cameBack() moves it to the first free bowl.
 */
#include "stall/kitchen/steamer.h"

#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/counter/trash_bin.h"

namespace kitchen {
SteamerBowl& SteamerDoor::bowl(int number) const {
    return *object().child("Bowl" + std::to_string(number))->get<SteamerBowl>();
}

void SteamerDoor::started() {
    if (StallTable::here().steps("Steamer") == 0) {
        for (int number = 4; number <= 6; ++number) bowl(number).object().setActive(false);
        return;
    }
    bowls = 6;
    object().get<Sprite>()->drawing = "steamer-2";
    Object& door = *object().child("door");
    Lid& lid = *door.get<Lid>();
    // Both names get the suffix once, and the door's sprite is set to the closed one, so the
    // better look shows at once.
    lid.open += "-2";
    door.get<Sprite>()->drawing = lid.closed += "-2";
}

bool SteamerDoor::take(Draggable& thing) {
    auto* portion = Portion::edible(thing);
    // Only a portion straight from a Cooker is accepted. One lifted out of a bowl has a
    // SteamerBowl as its source and is refused.
    if (!portion || !dynamic_cast<Cooker*>(portion->source.get())) return false;
    if (!has(Pantry::foods()[portion->foods[0]].kind, "curry")) return false;

    SteamerBowl* empty = firstEmpty();
    if (!empty) return false;
    empty->fill(portion->foods[0]);
    portion->use();
    return true;
}

SteamerBowl* SteamerDoor::firstEmpty() const {
    for (int number = 1; number <= bowls; ++number)
        if (bowl(number).isEmpty()) return &bowl(number);
    return nullptr;
}

// Into the first empty bowl, which need not be the one that it came from.
void SteamerBowl::cameBack() {
    auto* steamer = object().getAbove<SteamerDoor>();
    if (!steamer) return;  // the scene ends
    // This bowl is emptied first, so firstEmpty() finds at least this one and doesn't return
    // nullptr. If bowl 1 became free while curry from bowl 3 was in the hand, the curry goes to
    // bowl 1.
    std::string curry = std::exchange(content, {});
    steamer->firstEmpty()->fill(curry);
}

void SteamerBowl::fill(const std::string& food) {
    content = food;
    show(food);
    if (!food.empty()) moves::tap(object());
}

void SteamerBowl::show(const std::string& food) {
    object().get<Sprite>()->drawing = "steamer-bowl-" + (food.empty() ? "empty" : food);
}

void SteamerBowl::offer() {
    if (content.empty()) return;
    give({content});
    SoundHandler::playSound("pot-take");
    // Only the picture changes. With its content kept, the bowl isn't empty for take(), so no
    // other curry can claim it meanwhile.
    show("");
}
}  // namespace kitchen
