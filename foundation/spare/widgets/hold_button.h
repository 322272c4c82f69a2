#pragma once

#include "engine/input/finger.h"
#include "engine/ui/button.h"

const Names& namesOf(Key);  // "back", "enter", "space", "a", "7", "F5"

// Tells so in every frame in which it is held down.
class HoldButton : public Button {
public:
    Event<Object&> onHoldEvent;

    void update() override {
        if (isHeld()) onHold();
    }

protected:
    virtual void onHold() { onHoldEvent(object()); }
};

// While held, does it again and again, also during a pause.
class RepeatButton : public HoldButton {
public:
    Event<Object&> onRepeatEvent;
    Seconds interval = 0.2f;

    static void describe(Type<RepeatButton>& type);

protected:
    void onHold() override;

private:
    double lastRepeatTime = 0;
};

// A key that does what a tap on the button beside it does.
class ButtonKeyBinding : public Component {
public:
    Key key = Key::other;
    bool shouldRaycastHitButton = false;  // only while nothing covers the button

    void update() override;
    static void describe(Type<ButtonKeyBinding>& type);
};
