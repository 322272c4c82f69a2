/*
 * Reports pinches and wheel turns through one shared event. Touches are read on each update, the
 * wheel only when somebody calls for it.
 */
#include "foundation/input_gesture_manager.h"

#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/scene/world.h"

using finger::Phase;

void InputGestureManager::created() {
    if (live) return object().destroy();
    live = this;
    World::the().keep(object());
}

void InputGestureManager::updateTouchPinchGesture() {
    if (pinchInputEvent.count() == 0) return;
    auto tips = finger::all();
    auto moving = std::ranges::count(tips, Phase::moved, &finger::Tip::phase);
    auto resting = std::ranges::count(tips, Phase::held, &finger::Tip::phase);
    // Both fingers must be down already; one that has just landed or lifted would make the
    // distance jump.
    if (tips.size() != 2 || moving == 0 || moving + resting != 2) return;
    // Takes back this frame's movement of each finger. From 300 to 340 pixels apart on a screen
    // 1000 wide gives 0.04.
    Vec2 apart = tips[1].screen - tips[0].screen, before = apart - (tips[1].moved - tips[0].moved);
    pinchInputEvent((apart.length() - before.length()) / view::screen().x);
}

void InputGestureManager::updateMousePinch() {
    if (finger::wheel() != 0) pinchInputEvent(finger::wheel());
}
