#include "stall/engine/cooking/store_dish.h"

#include "engine/draw/sprite.h"
#include "engine/input/shape.h"
#include "engine/motion/moves.h"
#include "engine/scene/scene_file.h"
#include "foundation/sound/sound_handler.h"
#include "save/hud/gui_manager.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/bin_controller.h"
#include "stall/engine/cooking/portion.h"

using PlateState = GameplayData::PlateState;

bool StoreDish::has(const std::string& food) const { return std::ranges::find(listFood, food) != listFood.end(); }

bool StoreDish::hasKind(const std::string& kind) const {
    return !kind.empty() && std::ranges::any_of(listFood, [&](auto& food) { return BinController::food(food).kind == kind; });
}

void StoreDish::tapped() {
    pickUp();
    GameplayData::selectedPlate = object();
}

bool StoreDish::take(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    if (!portion || portion->doneness != Doneness::done) return false;
    auto& food = BinController::food(portion->food);
    if (food.price.empty() || has(food.name) || hasKind(food.kind)) return false;

    Object& piece = food.layOn(object());
    moves::land(piece, piece.worldPosition(), object());
    SoundHandler::playSound(Sound::foodDown);
    listFood.push_back(food.name);
    priceOnPlate += BinController::the().priceOnPlate(food.price);
    portion->use();
    food.step.done();
    return true;
}

bool StoreDish::throwAway() {
    BinController::the().charge(priceOnPlate);
    leaveTray();
    return true;
}

void StoreDish::leaveTray() {
    GameplayData::hasplate(plateNo) = PlateState::empty;
    if (auto& place = GameplayData::trayCollider(plateNo)) place->setEnabled(true);
    object().destroy();
}

bool TrayPlace::isFree() const {
    auto& lesson = GUIManager::the().tutorialPanel;
    if (number == 1 && lesson && lesson->isActive()) return false;
    return GameplayData::hasplate(number) == PlateState::empty;
}

void TrayPlace::tapped() {
    auto places = World::the().all<TrayPlace>();
    std::ranges::sort(places, {}, &TrayPlace::number);
    auto free = std::ranges::find_if(places, &TrayPlace::isFree);
    if (free != places.end()) (*free)->addPlate();
}

void TrayPlace::addPlate() {
    Object& made = scenes::make("plate");
    made.rename("Plate " + std::to_string(number));
    made.setWorldPosition(object().worldPosition());
    if (number > 1) made.get<Sprite>()->drawing = "plate-" + std::to_string(number);
    auto& plate = *made.get<StoreDish>();
    plate.plateNo = number;
    plate.home = made.worldPosition();
    moves::tap(made);

    GameplayData::hasplate(number) = PlateState::justplate;
    GameplayData::trayCollider(number) = object().get<Shape>();
    object().get<Shape>()->setEnabled(false);
    SoundHandler::playSound(Sound::plate, number % 2 ? 0 : 1);
    step.done();
}

void TrayPlace::describe(Type<TrayPlace>& type) {
    type.base<CounterPart>()
        .field("number", &TrayPlace::number, "from 1")
        .field("step", &TrayPlace::step, "of a tutorial, done by a plate here");
}
