/*
 * Checks that the state GameplayData keeps in statics is summed up once per level and emptied
 * between levels, while settings and power-ups stay.
 */
#include "stall/engine/blackboard.h"

#include <gtest/gtest.h>

TEST(Blackboard, TotalsTakeInALevelOnce) {
    GameplayData::countOfCustomerServed = 3;
    EXPECT_EQ(GameplayData::TotalCustomerServed(), 3);
    EXPECT_EQ(GameplayData::TotalCustomerServed(), 3);
    // A new count is added whole: 3 + 5 makes 8, not 3 plus the 2 it rose by.
    GameplayData::countOfCustomerServed = 5;
    EXPECT_EQ(GameplayData::TotalCustomerServed(), 8);
    GameplayData::clearCounter();
}

TEST(Blackboard, ALevelStartsWithAnEmptyCounterButKeepsItsNumbersAndPowerUps) {
    GameplayData::hasplate(2) = GameplayData::PlateState::justplate;
    GameplayData::cawan3 = GameplayData::DrinkState::teh;
    GameplayData::superBurnerBoost = true;
    GameplayData::timer = 90;
    GameplayData::clearCounter();
    // Written through hasplate(2) and read as hasplate2, and the other way round for cawan: both
    // spellings must reach the same slot.
    EXPECT_EQ(GameplayData::hasplate2, GameplayData::PlateState::empty);
    EXPECT_EQ(GameplayData::cawan(3), GameplayData::DrinkState::empty);
    EXPECT_TRUE(GameplayData::superBurnerBoost);
    EXPECT_EQ(GameplayData::timer, 90);
    GameplayData::superBurnerBoost = false;
}
