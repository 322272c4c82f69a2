#include "engine/ui/widget.h"

namespace ui {
Event<Widget&> pressed;
}

bool Widget::isInteractable() const {
    if (!interactable || !isEnabled()) return false;
    for (auto* above = &object(); above; above = above->parent())
        if (auto* group = above->get<WidgetGroup>(); group && !group->interactable) return false;
    return true;
}

void Widget::describe(Type<Widget>& type) { type.field("interactable", &Widget::interactable, "false: flat, and can't be pressed"); }
void WidgetGroup::describe(Type<WidgetGroup>& type) {
    type.field("interactable", &WidgetGroup::interactable, "false: no widget below can be used");
}
