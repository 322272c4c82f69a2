#pragma once

#include "engine/input/shape.h"

// At which part of its way, from 0 to 1, a stroke in the world first meets the shape.
std::optional<float> firstHit(const Shape& shape, Vec2 from, Vec2 way);
bool overlap(const Shape& a, const Shape& b);
