#pragma once

#include "stall/engine/counter/cooker.h"

namespace grill {
// Only a wrap that is done carries the price of its fillings. Raw or burnt, the bin charges just its bread.
class Brazier : public Cooker {
public:
    static void describe(Type<Brazier>& type) { type.base<Cooker>(); }

protected:
    void offer() override {
        Cooker::offer();
        if (isOut() && doneness() != Doneness::done) lift()->foods.resize(1);
    }
};
}  // namespace grill
