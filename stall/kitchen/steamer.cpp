#include "stall/kitchen/steamer.h"

#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/trash_bin.h"
#include "stall/kitchen/utensils.h"

SteamerBowl& SteamerDoor::bowl(int number) const {
    return *object().child("Bowl" + std::to_string(number))->get<SteamerBowl>();
}

void SteamerDoor::started() {
    if (BinController::the().itemLevel("Steamer") == 0) {
        for (int number = 4; number <= 6; ++number) bowl(number).object().setActive(false);
        return;
    }
    bowls = 6;
    object().get<Sprite>()->drawing = "steamer-2";
    Object& door = *object().child("door");
    Lid& lid = *door.get<Lid>();
    lid.open += "-2";
    door.get<Sprite>()->drawing = lid.closed += "-2";
}

bool SteamerDoor::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    if (TutorialCore::tutorial || !portion || portion->doneness != Doneness::done) return false;
    if (!dynamic_cast<CookingPot*>(portion->source.get())) return false;

    for (int number = 1; number <= bowls; ++number) {
        if (!bowl(number).food().empty()) continue;
        bowl(number).fill(portion->food);
        portion->use();
        return true;
    }
    return false;
}

void SteamerBowl::fill(const std::string& food) {
    content = food;
    show(food);
    if (!food.empty()) moves::tap(object());
}

void SteamerBowl::show(const std::string& food) {
    object().get<Sprite>()->drawing = "steamer-bowl-" + (food.empty() ? "empty" : food);
}

void SteamerBowl::tapped() {
    if (given) return given->pickUp();  // caught on its way back
    if (content.empty()) return;
    give(content);
    SoundHandler::playSound("pot-take");
    show("");
}
