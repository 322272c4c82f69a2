#pragma once

#include "engine/scene/object.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/counter/recipe.h"

class Draggable;

// How far a thing on the counter is, as the player sees it.
enum class Readiness {
    open,      // waits for food
    working,   // cooks or pours
    needsTap,  // goes on when it is tapped
    ready,     // can be taken
    spoilt,    // belongs in the bin
};

// Something in a stall that answers to the finger. Its object needs a Shape to be felt.
class CounterPart : public Awaited {
public:
    virtual Draggable* lift() { return nullptr; }    // what a finger that comes down on it drags; nullptr: it taps
    virtual bool tapped() { return false; }          // false: nothing came of it
    virtual bool take(Draggable&) { return false; }  // what was let go on it; false: not wanted here

    // What it tells of itself. The robot and the check find their way by this alone.
    virtual std::vector<Recipe> recipes() const { return {}; }
    virtual Foods inside() const { return {}; }  // as they went in
    virtual Readiness readiness() const { return Readiness::ready; }
    virtual bool isSupply() const { return false; }  // never runs out
    virtual bool canBurn() const { return false; }
    // Where a tap sends its food; none: it is dragged.
    virtual std::vector<CounterPart*> tapsInto() const { return {}; }
    virtual bool wants(const Foods&) const { return false; }  // as the next thing
    virtual bool takesByDrop(const std::string&) const { return false; }

    bool isReady() const override { return readiness() == Readiness::ready || readiness() == Readiness::needsTap; }

    Origin written;
    static void describe(Type<CounterPart>& type) { type.base<Awaited>(); }

protected:
    // For problem(): the first of these parts that its object lacks.
    std::string missing(std::initializer_list<const char*> parts) const;
};
