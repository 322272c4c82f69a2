#pragma once

#include "stall/engine/table/stall_level.h"

class LevelKitchen : public StallLevel {
public:
    static inline Ref<LevelKitchen> Instance;
    LevelKitchen() : StallLevel("Kitchen") {}

    // The level chosen or being played, from 0 to 29.
    static int kitchenLevel() { return StallTable::of("Kitchen").level(); }
    static void setKitchenLevel(int level) { StallTable::of("Kitchen").setLevel(level); }

    void created() override;

private:
    void setCookingTimes() override;
    bool teaches(int level) override;
};
