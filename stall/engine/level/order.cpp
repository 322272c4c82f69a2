/*
 * Turns the words of a customer's plan into foods or a drink by way of the stall's table, compares
 * a plate with them, and sets the tip by the patience left.
 */
#include "stall/engine/level/order.h"

#include "engine/core/log.h"

bool Dish::takes(const std::vector<std::string>& plate) const {
    if (dishesOrdered.empty()) return true;
    if (dishesOrdered.size() != plate.size()) return false;
    std::size_t pairs = 0;
    for (auto& food : plate) pairs += std::ranges::count(dishesOrdered, food);
    return pairs == plate.size();
}

std::optional<Dish> orderOf(const StallTable& stall, const DishType& wanted) {
    auto* word = stall.findWord(wanted.dishType);
    if (!word) {
        report("\"" + wanted.dishType + "\" is not in the list of orders");
        return std::nullopt;
    }
    // A drink is complete by itself, so the sides of the plan are not looked at.
    if (!word->drink.empty()) return Dish{{word->drink}, word->drink, {}};
    Dish dish{word->foods, "", {}};
    bool hasOne = false;
    for (auto& side : wanted.sideDish) {
        bool isOne = std::ranges::count(word->oneOf, side.dish),
             isOption = std::ranges::count(word->options, side.dish);
        if (!isOne && !isOption) break;  // nothing after an unknown word counts
        // Of the sides in oneOf only the first counts, while options may all be added: A and C
        // from oneOf with B from options give A and B.
        if (isOne && hasOne) continue;
        hasOne |= isOne;
        if (auto* meant = stall.findWord(side.dish))
            dish.dishesOrdered.insert(dish.dishesOrdered.end(), meant->foods.begin(), meant->foods.end());
    }
    return dish;
}

int tipFor(Seconds left, Seconds full) {
    // Each bound belongs to the higher tip: 30 of 60 seconds are 50 percent and give 3 coins, 29
    // give 2.
    double percent = 100. * left / full;
    return percent >= 80 ? 4 : percent >= 50 ? 3 : percent >= 20 ? 2 : percent > 0 ? 1 : 0;
}
