#pragma once

#include "engine/scene/call.h"
#include "engine/ui/widget.h"

// Can be on or off. Below an object with a ToggleGroup, switching one on switches the others off.
class Toggle : public Widget, public TakesClick {
public:
    Ref<Object> mark;          // seen while it is on
    std::vector<Call> change;  // bound in scene files
    Event<bool> onChange;      // added in code

    bool isOn() const { return on; }
    void set(bool on);  // tells the listeners if that is new

    void enabled() override { showMark(); }
    void pressed(const Contact& contact) override;
    void clicked(const Contact& contact) override;
    static void describe(Type<Toggle>& type);

private:
    void showMark();
    bool on = false;
};

class ToggleGroup : public Component {
public:
    bool mayBeEmpty = false;  // a tap on the one that is on switches it off
    static void describe(Type<ToggleGroup>& type);
};
