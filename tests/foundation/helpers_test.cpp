/*
 * Checks the helpers for wrapping numbers, random picks and throws against values worked out by
 * hand. Random results are judged by their share and by the absence of duplicates. The throwing
 * functions are fed into each other, so an error in one shows in the next.
 */
#include "foundation/spare/helpers/chance.h"
#include "foundation/spare/helpers/circle.h"
#include "foundation/spare/helpers/trajectory.h"

TEST(Helpers, NumbersGoRoundInACircle) {
    // The short way round counts: 350 to 10 is 20, so three quarters give 365, wrapped to 5. A
    // factor of 2 stops at the target, 40. Past the second angle the share falls again: 135 lies
    // 45 into the other 270 degrees, and 1 - 45/270 = 0.8333.
    for (auto [value, expected] : {std::pair{wrap(370, 0, 360), 10.f},
                                   {wrap(-10, 0, 360), 350},
                                   {wrap(360, 0, 360), 0},
                                   {getWrapDistance(350, 10, 0, 360), 20},
                                   {getWrapDistance(10, 350, 0, 360), 20},
                                   {getWrapDistance(10, 40, 0, 360), 30},
                                   {wrapLerp(350, 10, 0, 360, 0.75f), 5},
                                   {wrapLerp(10, 350, 0, 360, 0.75f), 355},
                                   {wrapLerp(10, 40, 0, 360, 2), 40},
                                   {inverseLerpAngle(0, 90, 45), 0.5f},
                                   {inverseLerpAngle(0, 90, 135), 0.8333f},
                                   {inverseLerpAngle(20, 20, 5), 0}})
        EXPECT_NEAR(value, expected, 0.001f);
    EXPECT_FALSE(isAngleBetween(45, 0, 90));
    EXPECT_FALSE(isAngleBetween(90, 0, 90));
    EXPECT_TRUE(isAngleBetween(180, 0, 90));
}

TEST(Helpers, ChanceIsFair) {
    dice::seed(1);
    std::array<int, 3> drawn{};
    // Weights 1 and 3 share the draws one to three, so index 0 expects 4000 / 4 = 1000.
    for (int i = 0; i < 4000; ++i) ++drawn[chooseProbability({1, 0, 3})];
    EXPECT_NEAR(drawn[0], 1000, 100);
    EXPECT_EQ(drawn[1], 0);
    EXPECT_EQ(chooseProbability({}), -1);

    std::vector<int> list{0, 1, 2, 3, 4};
    // Takes a copy, because sorting brings duplicates side by side and the caller's order must
    // stay.
    auto isSetOf = [](std::vector<int> some, std::size_t count) {
        std::ranges::sort(some);
        return some.size() == count && std::ranges::adjacent_find(some) == some.end();
    };
    for (int i = 0; i < 100; ++i) {
        dice::shuffle(list);
        EXPECT_TRUE(isSetOf(list, 5));
        EXPECT_TRUE(isSetOf(chooseSet(list, 3), 3));
        EXPECT_TRUE(isSetOf(getRandomArrayIndexes(3, 5), 3));
    }
    EXPECT_TRUE(isSetOf(getRandomArrayIndexes(9, 5), 5));
    EXPECT_TRUE(getRandomArrayIndexes(0, 5).empty());
}

TEST(Helpers, WhatIsThrownArrives) {
    Vec2 from{1, 2}, to{-5, 4};
    float angle = trajectory::firingAngle(12, from, to, 9.8f).value();
    EXPECT_NEAR(trajectory::speed(angle, from, to, 9.8f).value(), 12, 0.01f);
    // Horizontal speed is constant, so distance divided by way.x is the flight time; both are
    // negative here.
    Vec2 way = trajectory::velocity(angle, 12, from, to),
         end = trajectory::placeAt((to.x - from.x) / way.x, from, way, 9.8f);
    EXPECT_NEAR((end - to).length(), 0, 0.01f);
    EXPECT_FALSE(trajectory::firingAngle(1, from, to, 9.8f));
}
