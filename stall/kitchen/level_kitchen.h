#pragma once

#include "stall/engine/table/stall_level.h"

class LevelKitchen : public StallLevel {
public:
    LevelKitchen() : StallLevel("Kitchen") {}

    // The level chosen or being played, from 0 to 29.
    static int kitchenLevel() { return StallTable::of("Kitchen").level(); }
    static void setKitchenLevel(int level) { StallTable::of("Kitchen").setLevel(level); }

private:
    void setCookingTimes() override;
};
