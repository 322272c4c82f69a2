#pragma once

#include "engine/data/type.h"

// How a motion spreads over its time. "in" begins gently, "out" ends gently; back overshoots, elastic swings.
enum class Ease {
    linear,
    inSine,
    outSine,
    inOutSine,
    inQuad,
    outQuad,
    inOutQuad,
    inCubic,
    outCubic,
    inOutCubic,
    inQuart,
    outQuart,
    inOutQuart,
    inQuint,
    outQuint,
    inOutQuint,
    inExpo,
    outExpo,
    inOutExpo,
    inCirc,
    outCirc,
    inOutCirc,
    inBack,
    outBack,
    inOutBack,
    inElastic,
    outElastic,
    inOutElastic,
    inBounce,
    outBounce,
    inOutBounce,
};
const Names& namesOf(Ease);

// From 0 to 1 for a time from 0 to 1; in between it may leave that range.
float eased(Ease ease, float time);
