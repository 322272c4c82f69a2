#pragma once

#include "engine/core/event.h"

#include <string>

struct LevelEnd {
    std::string stall;  // "Kitchen"
    int level = 1;
    int score = 0, stars = 0;  // no star: lost
    float time = 0;            // seconds since its scene opened
};

// What play tells achievements, daily tasks and statistics.
namespace progress {
inline Event<> customerLeft;  // served or not
inline Event<const LevelEnd&> levelEnded;
}  // namespace progress
