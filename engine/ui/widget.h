#pragma once

#include "engine/core/event.h"
#include "engine/scene/object.h"

// Something on a canvas that a player can use: a button, a switch, a slider. Its touch field is at least 100 x 100.
class Widget : public Component {
public:
    bool interactable = true;

    // It, and all groups that it belongs to.
    bool isInteractable() const;
    static void describe(Type<Widget>& type);
};

// Switches all widgets below its object at once.
class WidgetGroup : public Component {
public:
    bool interactable = true;
    static void describe(Type<WidgetGroup>& type);
};

namespace ui {
// A finger came down on a widget that can, or can't, be used: for its sound and its squash.
extern Event<Widget&> pressed;
}  // namespace ui
