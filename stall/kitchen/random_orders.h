#pragma once

#include "foundation/singleton.h"
#include "stall/engine/guests/arrivals.h"

// The game doesn't use these, for each level of the Kitchen has a plan. They are for a scene without one.

namespace kitchen {
// Orders by chance. What was drawn becomes rarer until it is given back.
class Possibilities : public Singleton<Possibilities> {
public:
    // Weights; the descriptions say of what.
    std::vector<int> chance{60, 60, 60, 60, 60, 60}, chanceDrink{60, 60, 60}, chanceSideDrink{60, 60, 60, 60};
    std::vector<int> sidedishNasiLemak{60, 60}, sidedishNasiPutih{60, 60, 60, 60}, sidedishRoti{60, 60, 60};

    static int calculatePossibility(int count, std::vector<int>& weights);  // one of the first so many
    static void returnBackChance(int index, std::vector<int>& weights);

    static void describe(Type<Possibilities>& type);
};

class RandomOrders : public Component {
public:
    int maxClick = 10;  // taps that all orders together may cost
    int maxDishOrdered = 3;

    bool canOrder() const;                // taps count only where no plan is followed
    DishType decideDish();                // one that the chosen level of the Kitchen allows
    std::vector<DishType> decideOrder();  // all that one guest wants
    void resetOrder() { dishOrdered = currentClickTotal = 0; }
    int taps() const { return currentClickTotal; }
    void checkPossibilities();  // gives back all that was drawn
    static void describe(Type<RandomOrders>& type);

private:
    std::optional<DishType> taughtDish();
    DishType decideDrink();
    int draw(int count, std::vector<int>& weights);
    void addOption(DishType& dish, const char* side, int clicks, std::vector<int>& weights);

    int currentClickTotal = 0, dishOrdered = 0;
    std::vector<std::pair<std::vector<int>*, int>> drawn;
};

// Guests come as the plan says, but order what the RandomOrders on the same object draws for them.
class RandomArrivals : public PlannedArrivals {
public:
    static void describe(Type<RandomArrivals>& type) { type.base<PlannedArrivals>(); }

protected:
    void sendNext() override;
};
}  // namespace kitchen
