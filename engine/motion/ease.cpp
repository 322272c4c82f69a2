/*
 * Turns a share of the time into a share of the way. Only the gentle beginnings are written out;
 * eased picks one by the number of the enumeration and mirrors it for the other two sides. The
 * enumeration, the table and the list of names must therefore keep the same order.
 */
#include "engine/motion/ease.h"

#include <cmath>
#include <numbers>

constexpr float pi = std::numbers::pi_v<float>;

static float outBounce(float t) {
    constexpr float strength = 7.5625f, unit = 2.75f;
    // `strength` is `unit` squared, so this first fall reaches exactly 1 at 1 / unit.
    if (t < 1 / unit) return strength * t * t;
    auto hop = [&](float middle, float height) {
        const float off = t - middle / unit;
        return strength * off * off + height;
    };
    if (t < 2 / unit) return hop(1.5f, 0.75f);
    if (t < 2.5f / unit) return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

// The gentle beginnings, in the order of the enumeration; ends and both are mirrored from them.
static float (*const beginnings[])(float) = {
    [](float t) { return 1 - std::cos(t * pi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); },
    [](float t) { return 1 - std::sqrt(1 - t * t); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
    [](float t) { return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * pi / 0.3f); },
    [](float t) { return 1 - outBounce(1 - t); },
};

float eased(Ease ease, float t) {
    if (ease == Ease::linear) return t;
    // inOutQuad is 6, so the index is 5: row 5 / 3 = 1, and the remainder 2 means both sides.
    int index = static_cast<int>(ease) - 1;
    auto begin = beginnings[index / 3];
    if (index % 3 == 0) return begin(t);
    if (index % 3 == 1) return 1 - begin(1 - t);
    // With a square, 0.25 gives 0.125 and 0.75 gives 0.875.
    return t < 0.5f ? begin(2 * t) / 2 : 1 - begin(2 - 2 * t) / 2;
}

const Names& namesOf(Ease) {
    static const Names names = [] {
        Names made{{"linear", 0}};
        for (auto* kind : {"Sine", "Quad", "Cubic", "Quart", "Quint", "Expo", "Circ", "Back", "Elastic", "Bounce"})
            for (auto* side : {"in", "out", "inOut"})
                made.push_back({std::string(side) + kind, static_cast<int>(made.size())});
        return made;
    }();
    return names;
}
