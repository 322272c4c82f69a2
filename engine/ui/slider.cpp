/*
 * Keeps a share from 0 to 1 and shows it as the knob's place and the filling's amount. The
 * finger's place is turned into the bar's own pixels and then into a share for set, which shows it
 * before any listener is told.
 */
#include "engine/ui/slider.h"

#include "engine/draw/view.h"

// Where the knob's middle can be.
Rect Slider::track() const {
    constexpr float rim = 6;
    auto* bar = object().get<Sprite>();
    Rect all = bar ? bar->bounds() : Rect{};
    // At least 1 wide, because dragged divides by it.
    return {all.x + rim, all.y, std::max(all.w - 2 * rim, 1.f), all.h};
}

float Slider::at(const Contact& contact) const {
    return object().matrix().back(view::toWorld(contact.screen)).x / object().pixel();
}

void Slider::set(float wanted) {
    wanted = std::clamp(wanted, 0.f, 1.f);
    if (part == wanted) return;
    part = wanted;
    show();
    callAll(change);
    onChange(wanted);
}

void Slider::show() {
    if (knob) knob->position.x = (track().x + track().w * part) * object().pixel();
    if (filling) filling->amount = part;
}

void Slider::pressed(const Contact& contact) {
    constexpr float reach = 60;  // the knob's touch field is larger than the knob
    Widget::pressed(contact);
    // On a track from -100, 200 wide, with the knob at 0, a finger at 30 gives a grip of 30.
    // Pulled to 80, it sets (80 - 30 + 100) / 200 = 0.75, so the knob doesn't jump under the
    // finger.
    grip = at(contact) - (track().x + track().w * part);
    if (std::abs(grip) <= reach) return;
    grip = 0;
    dragged(contact);
}

void Slider::dragged(const Contact& contact) {
    if (isInteractable()) set((at(contact) - grip - track().x) / track().w);
}

void Slider::describe(Type<Slider>& type) {
    type.base<Widget>()
        .field("value", &Slider::part, "0 to 1")
        .field("knob", &Slider::knob, "what is pulled along the bar")
        .field("filling", &Slider::filling, "seen as far as the knob")
        .field("change", &Slider::change, "what is called when the value changes");
}
