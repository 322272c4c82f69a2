#pragma once

#include "engine/core/vec.h"
#include "stall/engine/counter/draggable.h"

// The player's finger in a stall: taps go to what lies under it, what is in the hand follows it, and a drop is offered
// to all below it until somebody takes it. Whatever ends a drag early sends the thing home.
class StallTouch : public Component {
public:
    Vec2 inHand{1.2f, 1.2f};  // how much larger things are there

    bool isHolding() const { return static_cast<bool>(held); }

    void enabled() override;
    void disabled() override;
    static void describe(Type<StallTouch>& type);

private:
    void follow();
    void begin();
    void pickUp(Draggable& thing);
    void hold();
    void drop();
    void sendBack();
    Draggable* letGo();

    Ref<Draggable> held;
    Ref<Object> shadow;
    Vec2 ownScale;  // of the thing in the hand
};
