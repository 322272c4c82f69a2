/*
 * Puts plates and bowls on the tray and keeps track of its places. A tap on a place or on a pile
 * looks for the free place with the lowest number, and put() makes the dish there from its
 * template. The blackboard holds whether a place is taken and which shape it has, so that
 * StoreDish::leaveTray() can free it later without knowing the place.
 */
#include "stall/engine/cooking/tray.h"

#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/moves.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/store_dish.h"

using PlateState = GameplayData::PlateState;

bool TrayPlace::isFree() const {
    auto& lesson = GUIManager::the().tutorialPanel;
    // While the lesson's panel is open, the first place counts as taken even if nothing stands on
    // it.
    if (number == 1 && lesson && lesson->isActive()) return false;
    return GameplayData::hasplate(number) == PlateState::empty;
}

TrayPlace* TrayPlace::firstFree() {
    auto places = World::the().all<TrayPlace>();
    // The world's order says nothing about the numbers, so they are sorted to fill the tray from
    // place 1 on.
    std::ranges::sort(places, {}, &TrayPlace::number);
    auto free = std::ranges::find_if(places, &TrayPlace::isFree);
    return free == places.end() ? nullptr : *free;
}

void TrayPlace::tapped() {
    auto* place = gives.empty() ? nullptr : firstFree();
    if (!place) return;
    place->put(gives);
    // The steps belong to the place that was filled, which may be another one than was tapped.
    for (auto& one : place->step) one.done();
}

void TrayPlace::put(const std::string& dish) {
    Object& made = scenes::make(dish);
    // "plate" on place 2 is named "Plate 2" and drawn as "plate-2"; on place 1 it keeps the
    // drawing of its template.
    std::string name = dish + " " + std::to_string(number);
    name[0] = std::toupper(static_cast<unsigned char>(name[0]));
    made.rename(name);
    made.setWorldPosition(object().worldPosition());
    if (number > 1) made.get<Sprite>()->drawing = dish + "-" + std::to_string(number);
    auto& plate = *made.get<StoreDish>();
    plate.kind = dish;
    plate.plateNo = number;
    // Has to follow the move to the place, as a plate that nobody takes flies back to this point.
    plate.home = made.worldPosition();
    moves::tap(made);

    GameplayData::hasplate(number) = PlateState::justplate;
    GameplayData::trayCollider(number) = object().get<Shape>();
    // Now taps go to the plate instead of the place below it. The shape is kept on the blackboard
    // for switching it on again.
    object().get<Shape>()->setEnabled(false);
    SoundHandler::playSound(Sound::plate, number % 2 ? 0 : 1);
}

void TrayPlace::describe(Type<TrayPlace>& type) {
    type.base<CounterPart>()
        .field("number", &TrayPlace::number, "from 1")
        .field("gives", &TrayPlace::gives,
               "plate: a tap on any place puts one on the first free one; none: piles do that")
        .field("step", &TrayPlace::step, "of tutorials, done by a tap that filled this place");
}

void DishPile::tapped() {
    auto* place = TrayPlace::firstFree();
    // If the first place is taken, firstFree() names a later one and the tap does nothing. That
    // also holds while the lesson's panel is open.
    if (!place || (TutorialCore::tutorial && place->number != 1)) return;  // a lesson has one dish
    place->put(dish);
    for (auto& one : step) one.done();
}

void DishPile::describe(Type<DishPile>& type) {
    type.base<CounterPart>()
        .field("dish", &DishPile::dish, "plate or bowl; also the name of its template and drawings")
        .field("step", &DishPile::step, "of tutorials, done by this");
}
