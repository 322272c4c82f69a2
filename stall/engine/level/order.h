#pragma once

#include "engine/scene/object.h"
#include "stall/engine/level/dish_plan.h"
#include "tables/stall_table.h"

// One thing that a customer wants.
struct Dish {
    std::vector<std::string> dishesOrdered;  // foods that must lie on the plate ("nasilemak"), or the drink
    std::string custDrink;                   // "kopidrink"; empty: it comes on a plate
    Ref<Object> icon;                        // in the order bubble

    // In any order, but nothing more and nothing less. A food that is wanted twice counts twice.
    // An order without names takes any plate: a lesson relies on it.
    bool takes(const std::vector<std::string>& plate) const;
};

// What the words of a plan mean in a stall. A word that it does not know is reported, and asks for nothing.
std::optional<Dish> orderOf(const StallTable& stall, const DishType& wanted);

// Coins beside the price, by how much of the customer's own patience is left.
int tipFor(Seconds patienceLeft, Seconds fullPatience);
