/*
 * Plays the pizza stall with taps and drags and then looks at what lies in pans, ovens and plates
 * and what it is worth. A pizza goes from the pan to an oven and on to a plate, and the waits
 * between the drags decide whether it is raw, ready or spoilt. The fixture's helpers fill the
 * first pan and set out spare utensils. The last two tests open the scene at a level of their own,
 * because the goods on the counter depend on it.
 */
#include "tests/play/counter.h"
#include "engine/game.h"
#include "engine/platform/speaker.h"
#include "engine/scene/scene_file.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "stall/engine/counter/touch.h"

namespace {
struct Pizza : Counter {
    Pizza() : Counter("PizzaScene") {}
    // Pan 1 has to be empty before this, so callers first move the last pizza to an oven or the
    // bin. An empty list leaves bare dough.
    void fillPan(const std::vector<const char*>& foods) {
        play.tap("Dough").wait(0.5f);
        for (auto* food : foods) play.drag(food, "Pan 1").wait(0.5f);
    }
    // Each spare gets the same name and place, so one has to be destroyed before the next is set
    // out.
    void setOut(const char* spare) {
        Object& made = scenes::make(spare);
        made.rename("Spare");
        made.setWorldPosition({3.3f, -1.2f});
        play.wait(0.1f);
    }
};
}  // namespace

TEST_F(Pizza, IsOneSauceAndThenEachToppingOnceAndCostsItsParts) {
    // In the first case the chicken comes before any sauce, the second sauce comes too late, and
    // soup and powder don't belong in a pan: dough and tomato sauce remain, worth 9. In the second
    // the repeated cheese counts once.
    struct {
        std::vector<const char*> dragged;
        const char* order;
        float coins;
    } cases[] = {
        {{"ChickenTopping", "TomatoSauce", "TomyamSauce", "MushroomSoup", "BbqPowder"}, "Pan_Dough_TomatoSauce", 9},
        {{"TomyamSauce", "TomatoTopping", "CheeseTopping", "CheeseTopping"},
         "Pan_Dough_TomyamSauce_CheeseTopping_TomatoTopping",
         16},
        {{"RendangSauce", "ChickenTopping", "TomatoTopping", "CheeseTopping"},
         "Pan_Dough_RendangSauce_CheeseTopping_ChickenTopping_TomatoTopping",
         21},
    };
    for (auto& one : cases) {
        fillPan(one.dragged);
        // Six seconds are enough to bake the pizza and too few to burn it.
        play.drag("Pan 1", "Oven 2").tap("PlateCounter").wait(6).drag("Oven 2", "Plate 1").wait(0.5f);
        EXPECT_TRUE(areSame(dish("Plate 1"), *StallTable::here().foodsOf("", {one.order}))) << listed(dish("Plate 1"));
        EXPECT_EQ(worth("Plate 1"), one.coins);
        play.drag("Plate 1", "trash bin").wait(0.5f);
    }
}

TEST_F(Pizza, APanComesBackFromAllButAFreeOvenAndTheBin) {
    fillPan({});
    play.drag("Pan 1", "Oven 1").wait(1);
    EXPECT_EQ(inside("Pan 1"), Foods{"dough"}) << "it has no sauce";
    // With sauce the oven takes it. Oven 1 is now occupied, which makes it one of the wrong places
    // below.
    play.drag("TomatoSauce", "Pan 1").drag("Pan 1", "Oven 1");
    fillPan({"TomyamSauce"});
    play.tap("PlateCounter");
    for (auto* wrong : {"Oven 1", "Plate 1", "Pan 2"}) play.drag("Pan 1", wrong).wait(1);
    EXPECT_EQ(inside("Pan 1"), (Foods{"dough", "tomyamSauce"}));
    play.drag("Pan 1", "trash bin").wait(1);
    EXPECT_EQ(inside("Pan 1"), Foods{});
    // A pizza that was never baked costs nothing in the bin.
    EXPECT_EQ(lost, 0);
}

TEST_F(Pizza, APlateTakesOnePizzaOneSoupAndOnePowder) {
    for (auto* oven : {"Oven 1", "Oven 2"}) {
        fillPan({"TomatoSauce"});
        play.drag("Pan 1", oven);
    }
    // Both pizzas bake side by side so that the second can be offered to a plate that has one. It
    // is refused, and so are the cheese, the second powder and the second soup.
    play.tap("PlateCounter").wait(5.5f);
    for (auto* thing :
         {"Oven 1", "Oven 2", "CheeseTopping", "ChiliPowder", "BbqPowder", "MushroomSoup", "MushroomSoup"})
        play.drag(thing, "Plate 1").wait(0.4f);
    EXPECT_EQ(dish("Plate 1"), (Foods{"pizza", "tomatoSauce", "chiliPowder", "mushroomSoup"}));
}

TEST_F(Pizza, NothingComesOutOfAnEmptyOvenAndTheShowPizzaIsNotBaked) {
    play.hold("Oven 1");
    EXPECT_FALSE(find<StallTouch>()->isHolding());
    play.release();
    setOut("pizza/spare-pan");
    // Unlike the empty oven, the spare pan can be lifted, so here it is the oven that refuses on
    // release.
    play.hold("Spare").moveTo("Oven 1");
    EXPECT_TRUE(find<StallTouch>()->isHolding());
    play.release().wait(1);
    EXPECT_EQ(inside("Oven 1"), Foods{});
}

TEST_F(Pizza, TheSpareSteamerAndWokTakeNothingAndGiveNothing) {
    // One filling serves both spares, since each sends the pizza back to Pan 1.
    fillPan({"TomatoSauce"});
    for (auto* spare : {"pizza/spare-steamer", "pizza/spare-wok"}) {
        setOut(spare);
        play.drag("Pan 1", "Spare").wait(1).drag("TomyamSauce", "Spare").wait(1).hold("Spare");
        EXPECT_FALSE(find<StallTouch>()->isHolding()) << spare;
        EXPECT_EQ(inside("Spare"), Foods{}) << spare;
        play.release();
        find("Spare")->destroy();
    }
}

TEST_F(Pizza, BurnsWithAllItsLayersAndThenOnlyTheBinTakesIt) {
    fillPan({"TomatoSauce", "CheeseTopping"});
    play.drag("Pan 1", "Oven 1").tap("PlateCounter").wait(1).drag("Oven 1", "Plate 1").wait(1);
    EXPECT_EQ(dish("Plate 1"), Foods{}) << "it is still raw";
    // The plate refused the raw pizza, so it is back in the oven and goes on baking until it
    // burns.
    play.waitUntil([] { return state("Oven 1") == Readiness::spoilt; }, 13);
    for (auto* wrong : {"Plate 1", "Oven 2", "Pan 1"}) {
        play.drag("Oven 1", wrong).wait(1);
        EXPECT_EQ(inside(wrong), Foods{}) << wrong;
    }
    play.drag("Oven 1", "trash bin").wait(1);
    EXPECT_EQ(inside("Oven 1"), Foods{});
}

TEST_F(Pizza, TheOvenIsHeardUntilItIsEmpty) {
    Speaker speaker;
    speaker.pause(true);  // or the device would take samples away from the test
    // Music would go on sounding and hide whether the oven has stopped.
    speaker.setMusicVolume(0);
    game::setSpeaker(&speaker);
    auto isStillHeard = [&] {
        // One second of two channels. After five of them only a sound that goes on, like the
        // oven's, is left.
        std::vector<float> second(2 * Speaker::rate);
        for (int i = 0; i < 5; ++i) speaker.mix(second);  // short sounds end meanwhile
        return std::ranges::max(second) > 0;
    };
    fillPan({"TomatoSauce"});
    play.drag("Pan 1", "Oven 1");
    for (auto now : {Readiness::ready, Readiness::spoilt}) {
        play.waitUntil([&] { return state("Oven 1") == now; }, 10).wait(0.1f);
        EXPECT_TRUE(isStillHeard());
    }
    play.drag("Oven 1", "trash bin").wait(0.1f);
    EXPECT_FALSE(isStillHeard());
    // The speaker lives in this function, so the game must let go of it before the test returns.
    game::setSpeaker(nullptr);
}

TEST_F(Pizza, TheSpareTeapotFillsACup) {
    setOut("pizza/spare-teapot");
    play.tap("Spare").wait(0.5f).tap("Spare").wait(5);
    EXPECT_EQ(state("Spare"), Readiness::ready);
}

TEST(PizzaCounter, HasNothingThatALaterLevelBrings) {
    Play play{"PizzaScene", Level{5}};
    // Shows that the counter did open, so what is missing below is missing because of the level.
    EXPECT_TRUE(find("TomyamSauce"));
    for (auto* later : {"ChickenTopping", "RendangSauce", "MushroomSoup", "BbqPowder", "CupCake"})
        EXPECT_FALSE(find(later)) << later;
}

TEST(PizzaCupcakes, BeginEmptyAndAreRefilledOnceTheGoalWasShown) {
    SaveData::gameData().gems = 2;
    Play play{"PizzaScene", Level{9}};
    play.tap("CupCake").wait(8);
    EXPECT_EQ(Counter::drawing("CupCake"), "pizza-cupcake-tray-0");
    EXPECT_FALSE(find("Refill"));
    // The first tap found the tray empty and offered nothing; the second brings the button, which
    // turns the 2 gems into 6 cupcakes.
    play.tap("CupCake").wait(1).tap("Refill");
    EXPECT_EQ(GameDataPlayerPrefs::getInt("PizzaCupCakeAmount", 0), 6);
    EXPECT_EQ(SaveData::gameData().gems, 0);
}
