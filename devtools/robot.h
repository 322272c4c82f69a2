#pragma once

#include <string>

struct RobotScore {
    int won = 0, stars = 0;
};

// A robot of that speed ("quick", "average", "slow", "idle") plays the Kitchen from the first level to the last one,
// starting with the save that is there. It prints how each level went.
RobotScore playKitchen(const std::string& speed);
