/*
 * Two more ways to set off a button: an event repeated for as long as it is held, and a key that
 * fires the Button on the same object.
 */
#include "foundation/widgets/hold_button.h"

#include "engine/input/picking.h"

void RepeatButton::onHold() {
    HoldButton::onHold();
    // Measured in real time, so the time scale of the game doesn't stretch the interval.
    if (Time::real() - lastRepeatTime <= interval) return;
    lastRepeatTime = Time::real();
    onRepeatEvent(object());
}

void RepeatButton::describe(Type<RepeatButton>& type) {
    type.base<HoldButton>().field("interval", &RepeatButton::interval, "seconds");
}

static bool isOnTop(const Object& object) {
    // The ray may hit a child of the button, so the search climbs through the parents.
    for (auto* hit = ui::raycast(picking::placeOf(object)); hit; hit = hit->parent())
        if (hit == &object) return true;
    return false;
}

void ButtonKeyBinding::update() {
    auto* button = object().get<Button>();
    if (!button || !finger::pressed(key) || (shouldRaycastHitButton && !isOnTop(object()))) return;
    ui::select(&object());
    button->fire();
}

void ButtonKeyBinding::describe(Type<ButtonKeyBinding>& type) {
    type.field("key", &ButtonKeyBinding::key)
        .field("shouldRaycastHitButton", &ButtonKeyBinding::shouldRaycastHitButton,
               "only while nothing covers the button");
}
