#pragma once

#include "engine/draw/layer.h"

class Object;

// How near to the eye an object is drawn: the greater one hides the other.
class Depth {
public:
    explicit Depth(const Object& object);
    auto operator<=>(const Depth&) const = default;

private:
    Layer layer = Layer::street;
    int order = 0;
    std::vector<std::size_t> place;  // in the hierarchy, from the top
};
