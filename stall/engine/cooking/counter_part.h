#pragma once

#include "engine/scene/component.h"

class Draggable;

// Something in a stall that answers to the finger. Its object needs a Shape to be felt.
class CounterPart : public Component {
public:
    virtual void tapped() {}                         // the finger came down on it
    virtual bool take(Draggable&) { return false; }  // was let go on it; false: not wanted here

    static void describe(Type<CounterPart>&) {}

protected:
    // For check(): the first of these parts that its object lacks.
    std::string missing(std::initializer_list<const char*> parts) const;
};
