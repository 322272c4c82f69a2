/*
 * Keeps a glass from its first filling until it is served or thrown away. An empty glass passes
 * taps on to its dispenser, a full one goes into the hand. Ice and milk set flags, and fill()
 * works out the name, the picture and the state on the blackboard afresh from the plain drink and
 * these flags.
 */
#include "stall/engine/cooking/store_other_dish.h"

#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/portion.h"

using DrinkState = GameplayData::DrinkState;

// The position in the list is the value of the state, "kopi" being 3, so the list has to keep the
// order of DrinkState. A name inserted in one of them alone shifts all that follow.
std::optional<DrinkState> StoreOtherDish::stateOf(std::string_view drink) {
    static constexpr std::string_view names[] = {
        "empty",     "ready",       "readyice",   "kopi",         "syrup",     "bandung2",   "bandung",
        "teh",       "tehtarik",    "kopiais",    "syrupais",     "tehais",    "kopisusu",   "tehsusu",
        "syrupsusu", "kopisusuais", "tehsusuais", "syrupsusuais", "chocdrink", "soyacincau", "chinesetea"};
    auto found = std::ranges::find(names, drink);
    if (found == std::end(names)) return {};
    return static_cast<DrinkState>(found - names);
}

void StoreOtherDish::fill() {
    std::string name = drink, picture = drawing;
    // Milk comes before ice in the name, whichever was added first. "syrup" drawn as "sirap" with
    // both becomes "syrupsusuais", drawing "sirap-susu-ais" and dish "syrupsusuaisdrink".
    if (hasMilk) name += "susu", picture += "-susu";
    if (hasIce) name += "ais", picture += "-ais";
    dish = name + "drink";
    object().get<Sprite>()->drawing = picture;
    // A mixture that isn't in the list is written down as empty, though the glass itself stays
    // full.
    GameplayData::cawan(noGlass) = stateOf(name).value_or(DrinkState::empty);
}

void StoreOtherDish::tapped() {
    if (!isFull()) return dispenser->tapped();
    pickUp();
    GameplayData::selectedGlass = object();
}

bool StoreOtherDish::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    // Only these two can be mixed in; anything else is left for the next target under the finger.
    if (!portion || (portion->food != "ais" && portion->food != "susu")) return false;
    portion->use();  // gone even if there is nothing to mix it with
    // True all the same: the portion is used up and must not be sent home.
    if (!isFull()) return true;
    (portion->food == "ais" ? hasIce : hasMilk) = true;
    fill();
    moves::tap(object());
    SoundHandler::playSound("ice");
    return true;
}

bool StoreOtherDish::throwAway() {
    BinController::the().charge(priceOnGlass);
    leavePlace();
    return true;
}

void StoreOtherDish::leavePlace() {
    // The blackboard is told before the object goes, as it is what shows the place as free.
    GameplayData::cawan(noGlass) = DrinkState::empty;
    object().destroy();
}
