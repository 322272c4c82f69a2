/*
 * Draws distinct places from a list, and single places by weight.
 */
#include "foundation/spare/helpers/chance.h"

#include <numeric>

std::vector<int> getRandomArrayIndexes(int count, int length) {
    std::vector<int> left(std::max(length, 0)), drawn;
    std::iota(left.begin(), left.end(), 0);
    // A drawn place leaves the list, so none comes twice; a count above the length gives all
    // places.
    while (static_cast<int>(drawn.size()) < count && !left.empty()) {
        auto one = left.begin() + dice::whole(0, static_cast<int>(left.size()));
        drawn.push_back(*one);
        left.erase(one);
    }
    return drawn;
}

int chooseProbability(const std::vector<float>& weights) {
    float rest = dice::between(0, 1) * std::accumulate(weights.begin(), weights.end(), 0.f);
    int last = static_cast<int>(weights.size()) - 1;
    // With weights 1 and 3, rest lies between 0 and 4: below 1 gives 0, otherwise 1. The last
    // place needs no test, so rounding can't run past the end.
    for (int i = 0; i < last; ++i) {
        if (rest < weights[i]) return i;
        rest -= weights[i];
    }
    return last;
}
