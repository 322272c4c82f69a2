/*
 * Plays the bakery counter with simulated taps and drags: plates are filled and binned, spare
 * cookers and a teapot are set out, and the stove's picture is compared with upgrade steps. The
 * fixture opens the scene, and the tests then reach things by their names in it. Upgrade levels
 * are written to the shared stall table, so they are set before the cooker or scene that should
 * show them is made.
 */
#include "tests/play/counter.h"
#include "engine/scene/scene_file.h"
#include "stall/engine/counter/cooker.h"

namespace {
// The result is dereferenced unchecked, so the name must be an upgrade item of the Bakery table.
const UpgradeItem& item(const char* name) { return *findNamed(StallTable::of("Bakery").upgradeItem, name); }

struct Bakery : Counter {
    Bakery() : Counter("BakeryScene") {}
    static Vec2 placeOf(const char* food) { return find("Plate 1")->child(food)->position; }
    template <class Part>
    Part& setOut(const char* spare) {
        // The new name is what later taps, drags and state checks look for, so one spare has to be
        // destroyed before the next is set out.
        Object& made = scenes::make(spare);
        made.rename("Spare");
        made.setWorldPosition({-4.9f, -1.6f});
        play.wait(0.1f);
        return *made.get<Part>();
    }
};
}  // namespace

TEST_F(Bakery, APlateTakesTwoPastriesTwoSaucesAndAToppingOnItsOneCake) {
    // In the second row the other two cakes are refused because one already lies there, yet a
    // donut still fits as the second pastry. In the last row the first topping finds no cake and
    // is lost, and the final one comes after the blueberry topping has taken the place.
    struct {
        std::vector<const char*> dragged;
        Foods onPlate;
    } cases[] = {
        {{"GreenTeaDonut", "GreenTeaDonut", "ChocolateDonut", "CheeseCake"}, {"greenTeaDonut", "greenTeaDonut"}},
        {{"CheeseCake", "CheeseCake", "PandanCake", "BlueberryDonut"}, {"cheeseCake", "blueberryDonut"}},
        {{"ChocolateSauce", "ChocolateSauce", "StrawberrySauce"}, {"chocolateSauce", "chocolateSauce"}},
        {{"ChocolateDonut", "StrawberryTopping", "PandanCake", "BlueberryTopping", "StrawberryTopping"},
         {"chocolateDonut", "pandanCake", "blueberryTopping"}},
    };
    for (auto& one : cases) {
        play.tap("PlateCounter").wait(0.5f);
        for (auto* thing : one.dragged) play.drag(thing, "Plate 1").wait(0.5f);
        EXPECT_EQ(dish("Plate 1"), one.onPlate);
        // Emptying the plate gives the next row a clean start.
        play.drag("Plate 1", "trash bin").wait(0.5f);
    }
    EXPECT_EQ(lost, 0) << "the bin costs nothing here";
}

TEST_F(Bakery, ACakeMovesAsideWithItsToppingForASecondPastry) {
    play.tap("Croissant").tap("PlateCounter").drag("CheeseCake", "Plate 1").drag("StrawberryTopping", "Plate 1");
    play.wait(6);
    // The topping's offset from the cake is kept, so that the check after the move shows both
    // shifted by the same amount.
    Vec2 cake = placeOf("cheeseCake"), onCake = placeOf("strawberryTopping") - cake;
    play.drag("Griller 1", "Plate 1").wait(1);
    EXPECT_LT(placeOf("cheeseCake").x, cake.x - 0.3f);
    EXPECT_NEAR((placeOf("strawberryTopping") - placeOf("cheeseCake") - onCake).length(), 0, 0.001f);
    EXPECT_EQ(worth("Plate 1"), price("CheeseCake") + price("StrawberryTopping") + price("Croissant"));
}

TEST_F(Bakery, ABetterStoveHelpsTheSpareCookersButNotTheGrillers) {
    item("Stove").level() = 1;
    for (auto [spare, burnsAfter] : {std::pair("bakery/spare-steamer", 14.f), {"bakery/spare-wok", 15.f}}) {
        auto& cooker = setOut<Cooker>(spare);
        ASSERT_TRUE(cooker.put({"croissant"}, {}));
        play.tap("Pretzel").tap("PlateCounter").wait(6).drag("Spare", "Plate 1").wait(0.5f);
        EXPECT_EQ(dish("Plate 1"), Foods{}) << "it is still dough";
        play.waitUntil([] { return state("Griller 1") == Readiness::spoilt; }, 7);
        EXPECT_EQ(state("Spare"), Readiness::ready);
        // The earlier steps have used up part of the burning time: the steamer gets 14 - 11 = 3
        // more seconds, the wok 15 - 11 = 4.
        play.wait(burnsAfter - 11);
        EXPECT_EQ(state("Spare"), Readiness::spoilt);
        cooker.object().destroy();
        play.drag("Griller 1", "trash bin").wait(0.5f);
    }
}

TEST_F(Bakery, TheSpareTeapotFillsACupInFourSeconds) {
    setOut<CounterPart>("bakery/spare-teapot");
    play.tap("Spare").wait(0.5f).tap("Spare").wait(3);
    // Counted from the second tap, 3 seconds are too short for the cup and 3 + 2 = 5 are enough.
    EXPECT_EQ(state("Spare"), Readiness::working);
    play.wait(2);
    EXPECT_EQ(state("Spare"), Readiness::ready);
}

TEST(BakeryStove, ChangesWithTheSecondAndThirdStepOfTheGrillers) {
    // The index is the griller's level, so levels 0 and 1 share a picture.
    const char* pictures[] = {"bakery-stove", "bakery-stove", "bakery-stove-3", "bakery-stove-4"};
    for (int steps = 0; steps < 4; ++steps) {
        item("Griller").level() = steps;
        Play play{"BakeryScene", Level{3}};
        EXPECT_EQ(Counter::drawing("Stove"), pictures[steps]);
    }
}
