#include "engine/ui/button.h"

void Button::fire() {
    // On copies: a listener may change the lists, or let the button go.
    auto fromFile = click;
    auto fromCode = onClick;
    for (auto& call : fromFile) call();
    fromCode();
}

void Button::pressed(const Contact&) {
    held = true;
    ui::pressed(*this);
}
void Button::released(const Contact&) { held = false; }
void Button::clicked(const Contact&) {
    if (isInteractable()) fire();
}

void Button::describe(Type<Button>& type) {
    type.base<Widget>().field("click", &Button::click, "what a click calls").method("Click", &Button::fire);
}
