#pragma once

#include "engine/core/vec.h"
#include "stall/engine/cooking/counter_part.h"

// A thing that the player can hold: a plate, a glass, a portion of food.
// It is in the hand as long as GameplayData::obj says so; the TouchManager moves and drops it.
class Draggable : public CounterPart {
public:
    Vec2 home;  // in the world; where it goes when nobody wants it

    void pickUp();
    void goHome();
    // Into the bin, for its price; false: it need not, and goes home.
    virtual bool throwAway() = 0;

protected:
    virtual void arrived();
};
