/*
 * Gives the fryer, toaster and egg boiler their times from GameplayData, and publishes the state
 * of the latter two in static fields.
 */
#pragma once

#include "stall/engine/cooking/utensils.h"

struct CookCakoi : DeepFriedWok {
    Seconds timeNeeded() const override { return GameplayData::maxCookCakoi; }
};

class CookToast : public GenericCooking {
public:
    static inline ToasterState toasterState{};

protected:
    Seconds timeNeeded() const override { return GameplayData::maxCookToast; }
    // The state is shared by the whole class: with several toasters, the last one to call this
    // sets it.
    void note(std::optional<Doneness> doneness) override {
        toasterState = utensilState(doneness, ToasterState::NotCook);
    }
};

// Boils one egg, or two after its first upgrade, and shows how many are left.
class CookHalfBoilEgg : public GenericCooking {
public:
    static inline EggBoilerState eggBoilerState{};

protected:
    Seconds timeNeeded() const override { return GameplayData::maxBoilTelur; }
    void note(std::optional<Doneness> doneness) override {
        eggBoilerState = utensilState(doneness, EggBoilerState::NotCook);
    }
    int batch() const override { return GameplayData::maxEggSlots; }
    std::string drawingOf(const Dish& dish, Doneness) const override {
        // A drawing "egg" becomes "egg-two" with two portions inside, and "egg-one" otherwise.
        return dish.drawing + (portionsInside() > 1 ? "-two" : "-one");
    }
};
