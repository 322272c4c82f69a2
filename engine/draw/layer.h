#pragma once

#include "engine/data/type.h"

// What lies on a later layer hides the earlier ones. Within a layer the order counts, then the place in the hierarchy.
enum class Layer {
    inherited,
    street,
    guests,
    wall,
    counter,
    utensils,
    food,
    bubbles,
    dragged,
    hud,
    panels,
    boxes,
    loading
};

inline const Names& namesOf(Layer) {
    static const Names names = [] {
        Names list;
        for (auto name : {"inherited", "street", "guests", "wall", "counter", "utensils", "food", "bubbles", "dragged",
                          "hud", "panels", "boxes", "loading"})
            list.emplace_back(name, static_cast<int>(list.size()));
        return list;
    }();
    return names;
}
