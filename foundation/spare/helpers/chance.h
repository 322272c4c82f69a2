#pragma once

#include "engine/core/random.h"

#include <vector>

// Draws from the game's one dice.

struct FloatRange {
    float min = 0, max = 0;
    float getRandomValue() const { return dice::between(min, max); }
};
struct IntRange {
    int min = 0, max = 0;
    int getRandomValue() const { return dice::whole(min, max); }  // max is never drawn
};

// So many different ones of a list, the later ones first.
template <class T>
std::vector<T> chooseSet(const std::vector<T>& list, int required) {
    std::vector<T> chosen;
    for (int left = static_cast<int>(list.size()); left > 0 && required > 0; --left)
        if (dice::between(0, 1) * left <= required) {
            chosen.push_back(list[left - 1]);
            --required;
        }
    return chosen;
}

// Different places of a list of that length, as drawn.
std::vector<int> getRandomArrayIndexes(int count, int length);

// A place in a list of weights: one with twice the weight comes twice as often. -1: the list is empty.
int chooseProbability(const std::vector<float>& weights);
