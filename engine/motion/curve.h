#pragma once

#include "engine/motion/ease.h"

// Where a moment lies among keys in order: the last one it has passed, and how far on the way to the next.
struct Between {
    std::size_t key;
    float way;
};
template <class Key>
Between between(const std::vector<Key>& keys, float moment) {
    auto next = std::ranges::upper_bound(keys, moment, {}, &Key::at);
    std::size_t passed = next - keys.begin();
    if (passed == 0) return {0, 0};
    if (next == keys.end()) return {passed - 1, 0};
    float from = keys[passed - 1].at;
    return {passed - 1, eased(next->ease, (moment - from) / (next->at - from))};
}

// A line drawn in a data file, for whatever speeds up and slows down in its own way:
//     <curve><key at="0" value="0"/><key at="0.3" value="0.6" ease="inQuad"/><key at="1" value="1"
//     ease="outCubic"/></curve>
// Before its first key and after its last one it is level. Without keys it rises evenly from 0 to 1.
struct Curve {
    struct Key {
        float at = 0, value = 0;
        Ease ease = Ease::linear;  // of the way to this key
        static void describe(Type<Key>& type);
    };
    std::vector<Key> keys;

    float operator()(float at) const;
    std::string problem() const;
    static void describe(Type<Curve>& type);
};
