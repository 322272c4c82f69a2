/*
 * A tap reaches fire through clicked, which asks isInteractable first; fire itself doesn't ask,
 * and runs the bound calls before the listeners added in code.
 */
#include "engine/ui/button.h"

#include "engine/draw/frame.h"

void Button::fire() {
    callAll(click);
    onClick();
}

void Button::pressed(const Contact& contact) {
    Widget::pressed(contact);
    squash();
}

void Button::clicked(const Contact&) {
    if (isInteractable()) fire();
}

void Button::draw(Frame& frame) {
    Widget::draw(frame);
    if (isHeld()) frame.shift({0, 9});  // down onto its foot
}

void Button::describe(Type<Button>& type) {
    type.base<Widget>().field("click", &Button::click, "what a click calls").method("Click", &Button::fire);
}
