#pragma once

#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/generic_cooking.h"

// Kinds of utensils keep their state where the whole stall can read it. A stall's own type says how long it cooks.

// States name how far the food is by three values in a row, from the one for raw food on.
template <class State>
State utensilState(std::optional<Doneness> doneness, State raw) {
    return doneness ? static_cast<State>(static_cast<int>(raw) + static_cast<int>(*doneness)) : State{};
}

class CookingPot : public GenericCooking {
public:
    static inline CookingPotState kariPotState{}, dalcaPotState{}, kurmaPotState{}, sotoPotState{}, prawnPotState{},
        vegePotState{};

protected:
    CookingPot(CookingPotState& state) : state(state) {}
    void note(std::optional<Doneness> doneness) override { state = utensilState(doneness, CookingPotState::NotCook); }

private:
    CookingPotState& state;
};

class DeepFriedWok : public GenericCooking {
public:
    static inline DeepFriedWokState deepFriedWokState{};

protected:
    void note(std::optional<Doneness> doneness) override {
        deepFriedWokState = utensilState(doneness, DeepFriedWokState::NotCook);
    }
};

// Frying woks and pans.
class Wok : public GenericCooking {
protected:
    Wok(GameplayData::WokState& state) : state(state) { countsOn = true; }
    void note(std::optional<Doneness> doneness) override {
        state = utensilState(doneness, GameplayData::WokState::notcook);
    }

private:
    GameplayData::WokState& state;
};
