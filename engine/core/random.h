#pragma once

#include <cstdint>

// The one dice of the game. Tests and the robot seed it; play never does.
namespace dice {
void seed(std::uint64_t value);
int whole(int from, int below);       // the upper end is never drawn; an empty range gives its start
float between(float from, float to);  // both ends can be drawn
}  // namespace dice
