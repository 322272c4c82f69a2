/*
 * Checks how the Kitchen makes up orders by chance. Possibilities draws an index by weight and
 * lowers the weight drawn, RandomOrders builds dishes from such draws, and RandomArrivals brings
 * guests who ask for them. Tests add these to the scene that Play has opened, so a Play must be
 * alive first.
 */
#include "stall/kitchen/random_orders.h"
#include "devtools/play.h"
#include "devtools/robot/cookbook.h"
#include "engine/scene/scene_file.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"

#include <gtest/gtest.h>

using namespace kitchen;

TEST(RandomOrders, WhatIsDrawnBecomesRarer) {
    using Weights = std::vector<int>;
    Weights certain{0, 0, 5}, none{0, 0};
    // The draw takes 15 off the chosen weight, from 5 to -10, and returnBackChance(2, certain)
    // gives index 2 its 15 back.
    EXPECT_EQ(Possibilities::calculatePossibility(3, certain), 2);
    EXPECT_EQ(certain, (Weights{0, 0, -10}));
    Possibilities::returnBackChance(2, certain);
    EXPECT_EQ(certain, (Weights{0, 0, 5}));
    // With nothing to choose from, or no weight above 0, the answer is 0.
    EXPECT_EQ(Possibilities::calculatePossibility(0, certain), 0);
    EXPECT_EQ(Possibilities::calculatePossibility(2, none), 0);
    EXPECT_EQ(none, (Weights{0, 0}));
}

// Possibilities goes in first, so that it is there when RandomOrders is added.
static RandomOrders& chooser() {
    World::the().add("odds").add<Possibilities>();
    return World::the().add("random").add<RandomOrders>();
}

TEST(RandomOrders, AskOnlyForWhatTheLevelHas) {
    for (int level = 1; level <= 30; ++level) {
        Play play{"CookingScene", Level{level}};
        // A tutorial can fix the order, as a test below shows, so it is ended before anything is
        // drawn.
        TutorialCore::endEvent();
        GameDataPlayerPrefs::setInt("DraggingTutorial", 6);
        auto& random = chooser();
        // Compared after ten orders: whatever the draws took off the weights must have come back
        // by then.
        auto fresh = Possibilities::the()->chance;
        Cookbook book;
        for (int i = 0; i < 10; ++i) {
            auto order = orderOf(StallTable::here(), random.decideOrder());
            // orderOf leaves out dishes it does not know, so a wrong name would show up here as a
            // missing dish.
            ASSERT_EQ(order.size(), 3u);
            for (auto& foods : order) EXPECT_TRUE(book.canMake(foods)) << listed(foods) << " in level " << level;
            random.checkPossibilities();
        }
        EXPECT_EQ(Possibilities::the()->chance, fresh);
    }
}

TEST(RandomOrders, KeepToTheirTapsWhereNoPlanIsFollowed) {
    Play play{"CookingScene", Level{2}};
    GUIManager::the().onXML = false;
    auto& random = chooser();
    random.maxClick = 1;
    EXPECT_EQ(random.decideOrder().size(), 1u);
    // The limit of 1 keeps a second dish out but does not split the first, which needs two taps.
    EXPECT_EQ(random.taps(), 2) << "rice and its sambal";
}

TEST(RandomOrders, BeginWithWhatATutorialTeaches) {
    Play play{"CookingScene", Level{6}};
    GameDataPlayerPrefs::deleteKey("PotTutorial");
    EXPECT_EQ(orderOf(StallTable::here(), chooser().decideOrder()), (std::vector<Foods>{{"rotiprata", "dalca"}}));
    EXPECT_TRUE(TutorialCore::tutorial);
}

TEST(RandomOrders, FillTheBubblesOfGuests) {
    Play play{"CookingScene", Level{30}};
    // The scene's own level goes, so that the guests come from the one made below.
    find("Level")->destroy();
    Object& level = scenes::make("level-with-seats");
    // Index 4 alone has a weight, so the dish is known beforehand; 600 is high enough to stay
    // above 0 through many draws.
    level.add<Possibilities>().chance = {0, 0, 0, 0, 600, 0};
    level.add<RandomOrders>().maxDishOrdered = 2;
    level.add<RandomArrivals>();
    play.waitUntil([] { return find("Guest 2") != nullptr; });
    for (auto* name : {"Guest 1", "Guest 2"}) {
        auto& order = find(name)->get<Guest>()->order();
        ASSERT_EQ(order.size(), 2u);
        for (auto& dish : order) EXPECT_TRUE(dish.icon && dish.foods == (Foods{"kueyteow", "sayurkobis"}));
    }
}
