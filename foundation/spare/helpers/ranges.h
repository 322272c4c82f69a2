#pragma once

#include <algorithm>
#include <cmath>
#include <stdexcept>

struct Int2 {
    int x = 0, y = 0;
    bool operator==(const Int2&) const = default;
};

// How far along a range a value lies, and the same place in another range. Neither stops at the ends.
inline float map01(float value, float min, float max) { return (value - min) / (max - min); }
inline float mapRange(float value, float fromMin, float fromMax, float toMin, float toMax) {
    return toMin + map01(value, fromMin, fromMax) * (toMax - toMin);
}

inline bool approximately(float a, float b) { return std::abs(a - b) <= 0.0001f; }

// Direction 1: the smallest key first; -1: the largest. Equal ones keep their order.
template <class List, class Key>
List sortBy(List list, Key key, int direction) {
    if (direction == 1)
        std::ranges::stable_sort(list, std::less{}, key);
    else if (direction == -1)
        std::ranges::stable_sort(list, std::greater{}, key);
    else
        throw std::invalid_argument("sortBy: the direction must be 1 or -1");
    return list;
}
