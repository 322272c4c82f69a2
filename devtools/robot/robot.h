#pragma once

#include "tables/stalls.h"

struct RobotScore {
    int levels = 0, won = 0, stars = 0;
};

// A robot of that speed ("quick", "average", "slow", "idle") plays a stall from the first level to the last one,
// starting with the save that is there. It prints how each level went.
RobotScore playStall(ShopName shop, const std::string& speed, int seed = 1);
