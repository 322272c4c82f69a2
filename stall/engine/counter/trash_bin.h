#pragma once

#include "stall/engine/counter/counter_part.h"

// Opens while the finger is over its object.
class Lid : public Component {
public:
    std::string open, closed;  // drawings
    bool alwaysOpens = true;   // else not in a tutorial or a pause, when the bin takes nothing

    void enabled() override;
    void disabled() override;
    static void describe(Type<Lid>& type);

private:
    void follow();
};

// What lands here is gone, and costs what it would have brought. Not while a tutorial runs.
class TrashBin : public CounterPart {
public:
    bool take(Draggable& thing) override;
    static void describe(Type<TrashBin>& type) { type.base<CounterPart>(); }
};
