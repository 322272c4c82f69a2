#pragma once

#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/draggable.h"

// A glass below its dispenser. Full, it can take ice and milk, and be served.
class StoreOtherDish : public Draggable {
public:
    std::string dish;            // as in orders: "kopidrink", "kopisusuaisdrink"
    float priceOnGlass = 0;      // coins
    int noGlass = 0;             // its place, from 1
    std::string drink, drawing;  // "syrup" and "sirap": without ice and milk
    Ref<CounterPart> dispenser;  // fills it when it is tapped

    bool isFull() const { return !dish.empty(); }  // and can be served
    void fill();
    static std::optional<GameplayData::DrinkState> stateOf(std::string_view drink);  // none: nobody knows that drink
    // Served or thrown away: its place is free again.
    void leavePlace();

    void tapped() override;
    bool take(Draggable& thing) override;
    bool throwAway() override;

private:
    bool hasIce = false, hasMilk = false;
};
