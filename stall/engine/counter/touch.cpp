/*
 * Turns the phases of a touch into taps and drags on counter parts. A touch first asks the part to
 * lift something, and counts as a tap only if nothing comes. What is held follows the finger, and
 * on release it is offered to the parts below until one takes it, else it goes home. pickUp() sets
 * the held thing, its shadow and its own scale together, and letGo() undoes them for both a drop
 * and a return.
 */
#include "stall/engine/counter/touch.h"

#include "engine/draw/sprite.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/ui/touch.h"
#include "foundation/moves.h"
#include "hud/gui_manager.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/level/stall_game_manager.h"

static constexpr float aboveFinger = 40 / pixelsPerUnit;  // or the finger would hide what it holds

static bool isPaused() { return GUIManager::paused() && !StallGameManager::leadsTheScene(); }

void StallTouch::enabled() { finger::touched.add(this, &StallTouch::follow); }

void StallTouch::disabled() {
    finger::touched.remove(this, &StallTouch::follow);
    sendBack();
}

void StallTouch::follow() {
    switch (finger::phase()) {
    case finger::Phase::began: return begin();
    case finger::Phase::moved:
    case finger::Phase::held: return hold();
    case finger::Phase::ended: return drop();
    case finger::Phase::cancelled: return sendBack();
    case finger::Phase::away: return;
    }
}

void StallTouch::begin() {
    // A drag that is still open ends here, or its thing would be left hanging when another is
    // picked up.
    sendBack();
    if (!TutorialCore::canTouch || isPaused() || ui::raycast(finger::screen())) return;
    Ref<Object> touched = picking::first(finger::world());
    auto* part = touched ? touched->get<CounterPart>() : nullptr;
    if (!part || !TutorialCore::allowsTouch(*touched)) return;

    motion::kill(*touched, &touched->scale);  // still squashed by the last tap, it would misplace what it gives
    if (Draggable* thing = part->lift()) return pickUp(*thing);
    bool worked = part->tapped();
    // The tap may have destroyed the object, which is why it is kept as a Ref.
    if (!touched) return;
    moves::tap(*touched);
    if (worked) TutorialCore::tapped(*touched);
}

void StallTouch::pickUp(Draggable& thing) {
    held = thing;
    Object& object = thing.object();
    object.get<Sprite>()->layer = Layer::dragged;
    // Food caught on its way home must stop moving before it follows the finger.
    motion::kill(object);
    ownScale = object.scale;
    moves::pickUp(object, ownScale * inHand);
    shadow = foodPictures::addPiece(object, "shadow", "lifted-shadow", -1);
    // 1.4 times 40 is 56 pixels below the thing at scale 1, so 16 below the finger.
    shadow->position.y = -1.4f * aboveFinger;
    shadow->get<Sprite>()->colour.a = 0;
    motion::fade(*shadow->get<Sprite>(), 1, 0.1f);
    hold();
}

void StallTouch::hold() {
    // This empties the hand, so the next line then does nothing.
    if (isPaused() || !TutorialCore::canTouch) sendBack();
    if (held) held->object().setWorldPosition(finger::world() + Vec2{0, aboveFinger});
}

void StallTouch::drop() {
    if (isPaused()) return sendBack();
    // The hand is emptied before the offer, because whoever takes the thing may destroy it.
    Draggable* thing = letGo();
    if (!thing) return;
    for (auto& target : picking::all(finger::world())) {
        if (!target || target == &thing->object() || !TutorialCore::allowsDrop(*target)) continue;
        if (auto* part = target->get<CounterPart>(); part && part->take(*thing)) return TutorialCore::dropped();
    }
    thing->goHome();
}

void StallTouch::sendBack() {
    if (auto* thing = letGo()) thing->goHome();
}

// Empties the hand.
Draggable* StallTouch::letGo() {
    Draggable* thing = std::exchange(held, nullptr).get();
    if (!thing) return nullptr;
    // The growth from the pick-up may still be running and would overwrite the scale set next.
    motion::kill(thing->object(), &thing->object().scale);
    thing->object().scale = ownScale;
    if (shadow) shadow->destroy();
    return thing;
}

void StallTouch::describe(Type<StallTouch>& type) { type.field("inHand", &StallTouch::inHand); }
