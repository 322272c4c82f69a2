#pragma once

#include "engine/core/event.h"
#include "engine/ui/touch.h"

// Something on a canvas that a player can use: a button, a switch, a slider. Its touch field is at least 100 x 100.
class Widget : public Component, public TakesPress {
public:
    bool interactable = true;
    bool fades = true;  // looks flat and faint when it can't be used

    // It, and all groups that it belongs to.
    bool isInteractable() const;
    bool isHeld() const { return held && isInteractable(); }

    void pressed(const Contact& contact) override;
    void released(const Contact&) override { held = false; }
    void draw(Frame& frame) override;
    void disabled() override { held = false; }
    static void describe(Type<Widget>& type);

protected:
    void squash();

private:
    bool held = false;
    std::string face;  // the drawing of a flat button as long as it can't be used
};

// Switches all widgets below its object at once.
class WidgetGroup : public Component {
public:
    bool interactable = true;
    static void describe(Type<WidgetGroup>& type);
};

namespace ui {
// A finger came down on a widget, be it one that can be used or not: for its sound.
extern Event<Widget&> pressed;
}  // namespace ui
