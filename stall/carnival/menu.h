#pragma once

#include "stall/engine/guests/dish_plan.h"

namespace carnival {
// A stall as the Carnival plays it: a line of assets/stalls/carnival-menus.xml.
struct Menu {
    std::string name;            // as events call it
    std::string stall;           // whose table it is
    std::string counter;         // a template
    std::string dessert;         // a food; none: guests wish for none
    std::vector<MenuWord> word;  // of the plans, beside those of the stall's table

    static const std::vector<Menu>& all();
    static const Menu* named(const std::string& name);  // nullptr: the Carnival can't play that stall

    // The stall's own order for what a plan asks. nullptr: a word is unknown, or the counter can't make that.
    const MenuOrder* orderFor(const DishType& wanted) const;
    // With every step bought and no dining room, kept in the Carnival's record. It has the stall's levels still.
    StallTable atItsBest() const;

    Origin written;
    static void describe(Type<Menu>& type);
};
}  // namespace carnival
