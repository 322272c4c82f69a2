/*
 * Runs the ready-made movements in small time steps and checks where things end. What matters is
 * that movements can be interrupted or repeated without leaving a wrong scale or place, and that
 * flying coins and sparkles remove themselves.
 */
#include "foundation/moves.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

static void play(Seconds time) {
    // Fifty steps of 0.02 make a second; rounding keeps a float such as 0.66f from losing its 33rd
    // step.
    for (int i = 0; i < std::lround(time * 50); ++i) {
        Time::advance(0.02);
        World::the().update();
        motion::update();
        World::the().sweep();
    }
}

TEST(Moves, LeaveThingsAsTheyWereHoweverFastTheyAreTapped) {
    auto& pot = World::the().add("pot");
    pot.scale = {1.3f, 1.3f};
    for (int tap = 0; tap < 9; ++tap) {
        // Comes before the last tap has settled, so a move that took the present scale as its base
        // would drift away from 1.3.
        moves::tap(pot);
        play(0.06f);
    }
    play(0.3f);
    EXPECT_EQ(pot.scale, (Vec2{1.3f, 1.3f}));
}

TEST(Moves, AHandCatchesWhatGlidesHome) {
    auto& plate = World::the().add("plate");
    moves::glideHome(plate, {4, 0});
    play(0.1f);
    // Must end the glide, or it would pull the plate from the hand to {4, 0}.
    moves::pickUp(plate, {1.2f, 1.2f});
    plate.position = {-3, -3};
    play(0.5f);
    EXPECT_EQ(plate.position, (Vec2{-3, -3}));
    moves::glideHome(plate, {4, 0});
    play(0.6f);
    EXPECT_EQ(plate.position, (Vec2{4, 0}));
}

TEST(Moves, CoinsArriveOneByOneAndAreGone) {
    auto& wallet = World::the().add("wallet");
    wallet.position = {7, 4};
    int arrived = 0;
    // The index staggers the arrivals.
    for (int i = 0; i < 5; ++i) moves::flyToWallet(World::the().add("coin"), wallet, i, [&] { ++arrived; });
    play(0.66f);
    EXPECT_EQ(arrived, 3);
    play(0.4f);
    EXPECT_EQ(arrived, 5);
    EXPECT_FALSE(find("coin"));
    EXPECT_EQ(wallet.scale, (Vec2{1, 1}));
}

TEST(Moves, SparklesGoAwayByThemselves) {
    auto& star = World::the().add("star");
    Time::setScale(1);
    moves::winStar(star, 1);
    play(1.4f);
    EXPECT_EQ(star.scale, (Vec2{1, 1}));
    EXPECT_TRUE(star.children().empty());
}
