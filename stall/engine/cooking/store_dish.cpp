/*
 * Builds up a dish on a plate or bowl, one finished food at a time. A portion dropped on it is
 * checked by fits(), laid on as a new piece, added to the list and the price, and then used up.
 * That list decides in turn what fits next. The price is what the bin charges for the whole dish,
 * and leaving the tray gives the place back.
 */
#include "stall/engine/cooking/store_dish.h"

#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/portion.h"

using PlateState = GameplayData::PlateState;

bool StoreDish::has(const std::string& food) const { return std::ranges::find(listFood, food) != listFood.end(); }

bool StoreDish::fits(const Food& food) const {
    // A food without a price is never laid on a plate by itself, and the same food doesn't go on
    // twice.
    if (food.price.empty() || food.dish != kind || has(food.name)) return false;
    // Order matters here: the food that this one needs has to lie there already.
    if (!food.needs.empty() && !has(food.needs)) return false;
    // Of foods that share a kind only one fits, so a second of that kind is refused; foods without
    // a kind don't exclude each other.
    auto isOfItsKind = [&](auto& there) { return BinController::food(there).kind == food.kind; };
    return food.kind.empty() || std::ranges::none_of(listFood, isOfItsKind);
}

void StoreDish::tapped() {
    pickUp();
    GameplayData::selectedPlate = object();
}

bool StoreDish::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    // Raw and burnt food is refused, and so is another plate or a glass.
    if (!portion || portion->doneness != Doneness::done) return false;
    auto& food = BinController::food(portion->food);
    if (!fits(food)) return false;

    Object& piece = food.layOn(object());
    moves::land(piece, object());
    SoundHandler::playSound(Sound::foodDown);
    listFood.push_back(food.name);
    priceOnPlate += BinController::the().priceOnPlate(food.price);
    // Last use of the portion: this destroys its object and tells the source. What follows reads
    // only the stall's food.
    portion->use();
    for (auto& one : food.step) one.done();
    return true;
}

bool StoreDish::throwAway() {
    BinController::the().charge(priceOnPlate);
    leaveTray();
    return true;
}

void StoreDish::leaveTray() {
    GameplayData::hasplate(plateNo) = PlateState::empty;
    // TrayPlace::put() switched this shape off while the plate stood on it; without it the place
    // could not be tapped again.
    if (auto& place = GameplayData::trayCollider(plateNo)) place->setEnabled(true);
    object().destroy();
}
