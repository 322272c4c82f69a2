#pragma once

#include "stall/engine/counter/pantry.h"

namespace burger {
// How a food looks as a part of a burger or a sausage bun.
struct Slice {
    std::string food, drawing;
    float rise = 0;  // pixels above the slice below it
    std::string problem() const;
    static void describe(Type<Slice>& type);
};

// Stacks burgers and sausage buns in one order once the bun is there, whichever way their foods came onto the plate.
class BurgerPantry : public Pantry {
public:
    std::vector<Slice> burger, sausageBun;  // from the plate upwards
    Foods sausageBunFoods;                  // any of them makes a sausage bun of what lies there
    Slice crown;                            // the upper half of the bun
    Foods wholeBurger;                      // with all of them it is closed in the hand

    bool arrange(Object& dish, const Foods& foods) const override;
    void label(Object& order, const Foods& foods) const override;
    static void describe(Type<BurgerPantry>& type);

protected:
    Vec2 placeOfMark(const Foods& foods, int number, int count) const override;

private:
    bool isSausageBun(const Foods& foods) const;
    std::vector<Slice> stackOf(const Foods& foods) const;
};

// The upper half of a bun leans behind its burger on the tray, and closes it while the plate is carried.
class Crown : public Component {
public:
    Vec2 onTop;  // in the plate's own units
    bool closes = false;

    void update() override;
    static void describe(Type<Crown>&) {}
};
}  // namespace burger
