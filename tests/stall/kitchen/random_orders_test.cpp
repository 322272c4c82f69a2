#include "stall/kitchen/random_orders.h"
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "stall/engine/level/order.h"
#include "stall/kitchen/level_kitchen.h"

#include <gtest/gtest.h>

TEST(RandomOrders, WhatIsDrawnBecomesRarer) {
    using Weights = std::vector<int>;
    Weights certain{0, 0, 5}, none{0, 0};
    EXPECT_EQ(Possibilities::calculatePossibility(3, certain), 2);
    EXPECT_EQ(certain, (Weights{0, 0, -10}));
    Possibilities::returnBackChance(2, certain);
    EXPECT_EQ(certain, (Weights{0, 0, 5}));
    EXPECT_EQ(Possibilities::calculatePossibility(0, certain), 0);
    EXPECT_EQ(Possibilities::calculatePossibility(2, none), 0);
    EXPECT_EQ(none, (Weights{0, 0}));
}

TEST(RandomOrders, AskOnlyForWhatTheLevelHas) {
    auto& odds = World::the().add("odds").add<Possibilities>();
    auto fresh = odds.chance;
    const StallTable& kitchen = StallTable::of("Kitchen");
    int problems = 0;
    onReport([&](const std::string&) { ++problems; });
    for (int level = 0; level < 30; ++level) {
        LevelKitchen::setKitchenLevel(level);
        auto& random = World::the().add("random").add<DecideDishRandomly>();
        random.maxClick = 1000;
        random.maxDishOrdered = 1000;
        for (int i = 0; i < 20; ++i) {
            DishType wanted = random.decideDish();
            ASSERT_TRUE(orderOf(kitchen, wanted)) << wanted.dishType;
            MenuOrder order{wanted.dishType, {}, 1, false};
            for (auto& side : wanted.sideDish) order.sides.push_back(side.dish);
            for (auto& name : kitchen.itemsFor(order))
                EXPECT_LE(std::ranges::find(kitchen.item, name, &ItemLine::name)->from[0], level + 1)
                    << wanted.dishType << ": " << name;
            random.checkPossibilities();
        }
    }
    EXPECT_EQ(odds.chance, fresh);
    EXPECT_EQ(problems, 0);
}
