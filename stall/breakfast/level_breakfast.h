#pragma once

#include "stall/engine/table/stall_level.h"

class LevelBreakfast : public StallLevel {
public:
    LevelBreakfast() : StallLevel("Breakfast") {}

    // The level chosen or being played, from 0 to 29.
    static int stallLevel() { return StallTable::of("Breakfast").level(); }
    static void setStallLevel(int level) { StallTable::of("Breakfast").setLevel(level); }

private:
    void setCookingTimes() override;
};
