/*
 * Turns the finger's phases into taps, drags and drops on the counter. A touch taps the first part
 * below it; if that put something into GameplayData::obj, it is held, enlarged and moved along
 * until the finger lifts. Then all parts below are asked in turn to take it. Every end of a drag
 * passes through letGo(), which clears the shared state and gives the thing its own scale back
 * before anybody else handles it.
 */
#include "stall/engine/cooking/touch_manager.h"

#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/motion/moves.h"
#include "engine/ui/touch.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/draggable.h"

using PlateState = GameplayData::PlateState;

void TouchManager::enabled() { finger::touched.add(this, &TouchManager::follow); }

void TouchManager::disabled() {
    finger::touched.remove(this, &TouchManager::follow);
    if (auto* thing = letGo()) thing->goHome();
}

void TouchManager::follow() {
    switch (finger::phase()) {
    case finger::Phase::began: return begin();
    case finger::Phase::moved:
    // A resting finger counts too, so a pause is noticed without any movement.
    case finger::Phase::held: return hold();
    case finger::Phase::ended: return drop();
    case finger::Phase::cancelled:
        if (auto* thing = letGo()) thing->goHome();
        return;
    case finger::Phase::away: return;
    }
}

void TouchManager::begin() {
    if (!TutorialCore::canTouch || GUIManager::paused() || ui::raycast(finger::screen())) return;
    GameplayData::canCheck = false;
    // Cleared before the tap, so that after it at most the plate or glass just touched is
    // selected.
    GameplayData::selectedPlate = GameplayData::selectedGlass = nullptr;
    Object* touched = picking::first(finger::world());
    auto* part = touched ? touched->get<CounterPart>() : nullptr;
    if (!part || !isAllowed(*touched)) return;

    motion::kill(*touched, &touched->scale);  // still squashed by the last tap, it would misplace what it gives
    part->tapped();
    // What is in the hand need not be what was touched: a basket gives a new object.
    if (GameplayData::obj) {
        held = dynamic_cast<Draggable*>(GameplayData::obj->get<CounterPart>());
        // Running moves have to stop before the scale is read, or a half-way size would be kept as
        // its own. With a scale of 1 and inHand at 1.2 it is shown at 1.2 and gets 1 back in
        // letGo().
        motion::kill(held->object());
        ownScale = held->object().scale;
        moves::pickUp(held->object(), ownScale * inHand);
        hold();
    } else {
        moves::tap(*touched);
    }
}

void TouchManager::hold() {
    if (!held) return;
    if (GUIManager::paused()) return letGo()->goHome();
    // While a lesson forbids touching, the thing stays in the hand but stands still.
    if (TutorialCore::canTouch) held->object().setWorldPosition(finger::world());
}

void TouchManager::drop() {
    // The hand is emptied first, because a target that takes the thing may destroy it; after a
    // successful take() it isn't touched again.
    Draggable* thing = letGo();
    if (!thing) return;
    for (auto& target : picking::all(finger::world())) {
        // The thing itself lies under the finger as well and must not be offered to itself.
        if (!target || target == &thing->object()) continue;
        if (auto* part = target->get<CounterPart>(); part && part->take(*thing)) return;
    }
    thing->goHome();
}

// Empties the hand.
Draggable* TouchManager::letGo() {
    GameplayData::canCheck = true;
    GameplayData::obj = nullptr;
    Draggable* thing = held.get();
    held = nullptr;
    if (!thing) return nullptr;
    // The pick-up move may still be running and would overwrite the scale set next.
    motion::kill(thing->object(), &thing->object().scale);
    thing->object().scale = ownScale;
    return thing;
}

bool TouchManager::isAllowed(const Object& thing) {
    auto& allowed = TutorialCore::touchable;
    if (!TutorialCore::tutorial || allowed.empty()) return true;
    // An entry may be an object's name or a tag, which allows a whole group.
    if (std::ranges::count(allowed, thing.name()) || std::ranges::count(allowed, thing.tag)) return true;
    return thing.tag == "TrayPlate" && GameplayData::hasplate1 == PlateState::empty;
}

void TouchManager::describe(Type<TouchManager>& type) {
    type.field("inHand", &TouchManager::inHand, "how much larger things are there");
}
