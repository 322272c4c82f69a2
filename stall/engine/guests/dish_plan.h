#pragma once

#include "engine/core/clock.h"
#include "tables/stall_table.h"

class XmlFile;

// What a level's guests order, one entry for each, in the order in which they come. Plans grow from the stall's table.
// A level that is to be different has a file: assets/Dish/Kitchen/KitchenDish1.xml for the Kitchen's first.

// One dish or drink with what goes with it, in the stall's own words.
struct DishType {
    std::string dishType;               // "Nasi Lemak", "Kopi O"
    std::vector<std::string> sideDish;  // "Telur Rebus"
};

struct SetupDish {
    std::vector<DishType> dishType;
    Seconds timeInterval = 0;  // waited before this guest comes and again after
    float maxCustomer = 0;     // guests at once, with this one
};

using DishPlan = std::vector<SetupDish>;

// Of the level with that index. A missing or broken plan is reported; it sends nobody.
DishPlan planOf(const StallTable& stall, int level);
DishPlan readPlan(const XmlFile& file);

// The foods of each thing that is wanted. Words that the stall doesn't know are reported and left out.
std::vector<Foods> orderOf(const StallTable& stall, const std::vector<DishType>& wanted);
