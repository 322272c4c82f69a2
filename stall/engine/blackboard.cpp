/*
 * Finds the counter's places, glasses and seats by number, and empties the counter for a new
 * level. The lookups use tables of pointers to the static fields, so writing through hasplate(2)
 * changes hasplate2 itself.
 */
#include "stall/engine/blackboard.h"

#include "engine/input/shape.h"

using Data = GameplayData;

namespace {
template <class T, std::size_t count>
T& numbered(T* const (&things)[count], int number) {
    // Numbers start at 1, and one out of range gets the nearest: of three glasses, cawan(0) is the
    // first and cawan(7) the third.
    return *things[std::clamp<int>(number, 1, count) - 1];
}
}  // namespace

Data::PlateState& Data::hasplate(int place) {
    static PlateState* const all[] = {&hasplate1, &hasplate2, &hasplate3, &hasplate4};
    return numbered(all, place);
}

Ref<Shape>& Data::trayCollider(int place) {
    static Ref<Shape>* const all[] = {&trayCollider1, &trayCollider2, &trayCollider3, &trayCollider4};
    return numbered(all, place);
}

Data::DrinkState& Data::cawan(int place) {
    static DrinkState* const all[] = {&cawan1, &cawan2, &cawan3};
    return numbered(all, place);
}

bool& Data::seatTaken(int seat) {
    static bool* const all[] = {&emptySeat01, &emptySeat02, &emptySeat03};
    return numbered(all, seat);
}

void Data::clearCounter() {
    // Assigning {} gives each value the empty state of its type: the first name of an enum, no
    // object, an empty string or 0.
    auto clear = [](auto&... values) { ((values = {}), ...); };
    clear(hasplate1, hasplate2, hasplate3, hasplate4, trayCollider1, trayCollider2, trayCollider3, trayCollider4,
          haswrap);
    clear(wok1, wok2, wok3, wok4, cawan1, cawan2, cawan3);
    clear(kariPot, dalcaPot, kurmaPot, sotoPot, prawnPot, boilPot, roll, fryingWhichDish1, fryingWhichDish2);
    clear(wokTempState, deepFriedWokTempState, eggBoilerTempState, toasterTempState, potTempState, grillerTempState,
          fryingPanTempState1, fryingPanTempState2, mixBowlTempState, brickStoveTempState, halfBambooTempState,
          tempPotState, tempRoll);
    clear(obj, selectedPlate, selectedGlass, currentFood, countOfCustomerServed, countOfCustomerLost);
    // Set by hand, since {} would make it false, which means a finger on the counter.
    canCheck = true;
}
