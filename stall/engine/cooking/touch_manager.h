#pragma once

#include "engine/core/ref.h"
#include "engine/core/vec.h"
#include "stall/engine/cooking/counter_part.h"

class Draggable;

// The player's finger in a stall: taps go to what lies under it, what is in the hand follows it, and a drop is offered
// to all below it until somebody takes it. Whatever ends a drag early sends the thing home.
class TouchManager : public Component {
public:
    Vec2 inHand{1.2f, 1.2f};  // how much larger things are there

    static bool isAllowed(const Object& thing);  // a lesson lets one touch only what it speaks of, and a first plate

    void enabled() override;
    void disabled() override;
    static void describe(Type<TouchManager>& type);

private:
    void follow();
    void begin();
    void hold();
    void drop();
    Draggable* letGo();

    Ref<Draggable> held;
    Vec2 ownScale;  // of the thing in the hand
};
