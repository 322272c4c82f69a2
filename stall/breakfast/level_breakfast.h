/*
 * Sets cooking times for the stall named "Breakfast"; StallLevel does the rest.
 */
#pragma once

#include "stall/engine/table/stall_level.h"

class LevelBreakfast : public StallLevel {
public:
    LevelBreakfast() : StallLevel("Breakfast") {}

private:
    void setCookingTimes() override;
};
