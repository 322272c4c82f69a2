#include "stall/kitchen/steamer.h"

#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/kitchen/utensils.h"

bool SteamerDoor::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    if (TutorialCore::tutorial || !portion || portion->doneness != Doneness::done) return false;
    if (!dynamic_cast<CookingPot*>(portion->source.get())) return false;

    int bowls = BinController::the().itemLevel("Steamer") > 0 ? 6 : 3;
    for (int i = 1; i <= bowls; ++i) {
        auto* bowl = object().child("Bowl" + std::to_string(i))->get<SteamerBowl>();
        if (!bowl->food().empty()) continue;
        bowl->fill(portion->food);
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
