/*
 * Draws everything from one shared generator, so a seed repeats a run only if the draws come in
 * the same order.
 */
#include "engine/core/random.h"

#include <random>

namespace dice {
static std::mt19937_64& engine() {
    static std::mt19937_64 one{std::random_device{}()};
    return one;
}

void seed(std::uint64_t value) { engine().seed(value); }

int whole(int from, int below) {
    if (below <= from) return from;
    return from + static_cast<int>(engine()() % (static_cast<std::uint64_t>(below) - from));
}

float between(float from, float to) {
    // 53 bits are what a double holds exactly; divided by their greatest value they give 0 to 1.
    double part = static_cast<double>(engine()() >> 11) / static_cast<double>((1ull << 53) - 1);
    return static_cast<float>(from + (static_cast<double>(to) - from) * part);
}
}  // namespace dice
