#pragma once

#include <cstdint>
#include <utility>

// The one dice of the game. Tests and the robot seed it; play never does.
namespace dice {
void seed(std::uint64_t value);
int whole(int from, int below);       // the upper end is never drawn; an empty range gives its start
float between(float from, float to);  // both ends can be drawn

template <class List>
void shuffle(List& list) {
    int count = static_cast<int>(list.size());
    for (int i = 0; i < count; ++i) std::swap(list[i], list[whole(0, count)]);
}
}  // namespace dice
