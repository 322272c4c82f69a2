/*
 * Fries chicken in CookingScene and follows it from raw to done to burnt, or onto a plate once it
 * is done. The fixture sets the shared cook times, play sends the touches, and drawing and plate
 * read the outcome by object name.
 */
#include "devtools/play.h"
#include "engine/draw/sprite.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/cooking/store_dish.h"
#include "stall/engine/cooking/utensils.h"

#include <gtest/gtest.h>

namespace {
struct Kitchen : testing::Test {
    Kitchen() {
        // The member play has already opened the scene when this body runs, so the tests rely on
        // the times being read later, when something is cooked.
        GameplayData::clearCounter();
        GameplayData::maxCookAyam = 7;
        GameplayData::maxCookRoti = GameplayData::maxCookPot = GameplayData::maxCookOther = 5;
        GameplayData::maxRefillDrink = 2;
    }
    Play play{"CookingScene"};

    std::string drawing(const std::string& name) const { return find(name)->get<Sprite>()->drawing; }
    // A missing plate gives "no plate", so that it can't be mistaken for an empty one.
    std::vector<std::string> plate(int place) const {
        auto* plate = find("Plate " + std::to_string(place));
        return plate ? plate->get<StoreDish>()->listFood : std::vector<std::string>{"no plate"};
    }
    using Foods = std::vector<std::string>;
};
}  // namespace

TEST_F(Kitchen, ChickenFriesIsDoneAndBurns) {
    play.tap("Ayam").wait(0.5f);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw");
    play.wait(7);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-done");
    play.wait(8);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-burnt");
}

TEST_F(Kitchen, OnlyDoneChickenGoesOnAPlate) {
    play.tap("Tray 1").tap("Ayam").wait(1);
    play.drag("DeepFriedWok", "Plate 1").wait(1);
    EXPECT_EQ(plate(1), Foods{});
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw");
    // The refused chicken went back and fries on: about 9 s in all, past 7 s and short of burning.
    play.wait(7);
    play.drag("DeepFriedWok", "Plate 1").wait(1);
    EXPECT_EQ(plate(1), Foods{"ayam"});
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-empty");
    play.tap("Ayam").wait(1);
    EXPECT_EQ(drawing("DeepFriedWok"), "fryer-ayam-raw");
}
