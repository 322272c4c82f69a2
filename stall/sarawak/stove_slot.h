#pragma once

#include "stall/engine/counter/cooker.h"

namespace sarawak {
// A place for one bamboo on the brick stove. From the stove's second step on, its part "band" is tied around that.
class StoveSlot : public Cooker {
public:
    int number = 1;

    static int whichSlot();  // the first that is free; 0: none

    std::string problem() const { return missing({"band"}); }
    static void describe(Type<StoveSlot>& type);

protected:
    void shown() override;
};
}  // namespace sarawak
