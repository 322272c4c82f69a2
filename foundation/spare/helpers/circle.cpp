/*
 * Calculates with numbers that go round in a circle. The angle functions first bring their input
 * to 0 to 360 through apart(), because getWrapDistance expects both values within the range.
 */
#include "foundation/spare/helpers/circle.h"

#include <algorithm>
#include <cmath>

float wrap(float value, float min, float max) {
    float range = std::abs(max - min);
    // Takes away whole rounds: -30 in 0 to 360 is -1 round after floor, and gives 330. The range
    // must not be empty, as it is the divisor.
    return value - range * std::floor((value - min) / range);
}

int wrapWhole(int value, int min, float max) { return static_cast<int>(wrap(value, min, max)); }

float getWrapDistance(float from, float to, float min, float max) {
    float straight = std::abs(from - to);
    return std::min(straight, std::abs(max - min - straight));
}

float wrapLerp(float from, float to, float min, float max, float part) {
    float range = max - min, way = to - from;
    // From 350 to 10 the way is -340, so it goes 20 forward over the end instead; half of that is
    // 360, wrapped to 0.
    if (way < -range / 2) return wrap(from + (range + way) * part, min, max);
    if (way > range / 2) return wrap(from - (range - way) * part, min, max);
    return from + way * std::clamp(part, 0.f, 1.f);
}

static float apart(float a, float b) { return getWrapDistance(wrap(a, 0, 360), wrap(b, 0, 360), 0, 360); }

bool isAngleBetween(float angle, float from, float to) {
    float arc = apart(from, to);
    return apart(angle, from) > arc || apart(angle, to) > arc;
}

float inverseLerpAngle(float from, float to, float value) {
    float arc = apart(from, to), begin = apart(value, from), end = apart(value, to);
    if (arc == 0) return 0;
    if (begin > arc || end > arc) {
        arc = 360 - arc;
        // On the long way round, begin may have been measured across the short arc, so it is taken
        // from the other end. From 0 to 90, the value 120 has end 30 and begin 270 - 30 = 240.
        if (begin > end) begin = arc - end;
    }
    return std::clamp(begin / arc, 0.f, 1.f);
}
