/*
 * Holds what buttons, toggles and sliders share: whether they can be used, whether they are held,
 * and how they look when they can't be used. The look is settled anew at each draw, so a change in
 * a group above needs no message.
 */
#include "engine/ui/widget.h"

#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"

namespace ui {
Event<Widget&> pressed;
}

bool Widget::isInteractable() const {
    if (!interactable || !isEnabled()) return false;
    // Starts at the object itself, so a group beside the widget counts too.
    for (auto* above = &object(); above; above = above->parent())
        if (auto* group = above->get<WidgetGroup>(); group && !group->interactable) return false;
    return true;
}

void Widget::pressed(const Contact&) {
    held = true;
    ui::pressed(*this);
}

void Widget::squash() {
    if (isInteractable())
        motion::punch(object(), object().scale, object().scale * Vec2{0.12f, -0.12f}, 0.18f, 2, 0.4f).inRealTime();
    else if (fades)
        motion::punch(object(), object().position, {8 * object().pixel(), 0}, 0.2f, 4).inRealTime();  // "no"
}

void Widget::draw(Frame& frame) {
    static const std::string flat = "button-off";
    auto* sprite = object().get<Sprite>();
    if (isInteractable() || !fades) {
        // Only a drawing that is still the flat one is put back; one set by other code meanwhile
        // stays.
        if (sprite && sprite->drawing == flat && !face.empty()) sprite->drawing = face;
        return;
    }
    if (sprite && sprite->drawing.starts_with("button-")) {
        // Kept only on the first flat draw, or the flat drawing would replace the face.
        if (sprite->drawing != flat) face = std::exchange(sprite->drawing, flat);
        frame.fadeParts(0.45f);
    } else {
        frame.fade(0.45f);
    }
}

void Widget::describe(Type<Widget>& type) {
    type.field("interactable", &Widget::interactable, "can be used")
        .field("fades", &Widget::fades, "looks flat and faint when it can't be used");
}
void WidgetGroup::describe(Type<WidgetGroup>& type) {
    type.field("interactable", &WidgetGroup::interactable, "false: no widget below can be used");
}
