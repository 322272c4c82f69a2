#pragma once

#include "engine/scene/object.h"

// Sets of the numbers that Object::layer can have, 0 to 31, as one bit each; ~mask is all the others.
namespace layers {
using Mask = std::uint32_t;

std::string nameOf(int layer);  // empty: the game has no use for it

bool contains(Mask mask, int layer);
Mask maskOfNumbers(const std::vector<int>& layers);
Mask maskOfNames(const std::vector<std::string>& names);  // an unknown name stands for layer 31
inline Mask addToMask(Mask mask, const std::vector<std::string>& names) { return mask | maskOfNames(names); }
inline Mask removeFromMask(Mask mask, const std::vector<std::string>& names) { return mask & ~maskOfNames(names); }

std::vector<int> numbersIn(Mask mask);
std::vector<std::string> namesIn(Mask mask);
std::string toString(Mask mask, std::string_view delimiter = ", ");

// For the object and all its parts.
void setRecursively(Object& object, int layer);
void setLowestRecursively(Object& object, Mask mask);  // an empty mask changes nothing
}  // namespace layers
