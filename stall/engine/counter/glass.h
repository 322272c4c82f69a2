#pragma once

#include "stall/engine/counter/draggable.h"

// A glass below its dispenser. Full, it takes what may be mixed in, and can be served.
class Glass : public Serving {
public:
    Ref<CounterPart> dispenser;  // fills it when it is tapped
    bool liftsEmpty = false;     // else a touch of the empty glass is a tap

    bool isFull() const { return !foods.empty(); }
    void fill(const Foods& more);

    Draggable* lift() override { return isFull() || liftsEmpty ? this : nullptr; }
    bool tapped() override { return dispenser->tapped(); }
    bool take(Draggable& thing) override;
    Readiness readiness() const override { return dispenser->readiness(); }
    static void describe(Type<Glass>& type) { type.base<Serving>(); }
};
