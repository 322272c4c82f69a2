/*
 * Cooks at the Indian counter and serves guests who want chapatis. The first half follows food
 * through pan, tray and wok to the plate and checks what each step accepts. The second half starts
 * whole levels through open(), which sets the plan and makes a wish for dessert certain, and then
 * follows the coins and the end of the level. There serve() puts a finished chapati on the plate,
 * so only the guests' own times matter.
 */
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/engine/counter/plate.h"
#include "stall/engine/counter/utensil.h"
#include "stall/engine/guests/arrivals.h"
#include "tests/play/counter.h"
#include "tests/play/guests.h"

struct Indian : Counter {
    Indian() : Counter("IndianScene") {}
};

TEST_F(Indian, ADosaiIsFoldedBeforeItLeavesThePan) {
    // The chapati finds the pan taken by the dosai and is lost. The first drag folds the dosai and
    // leaves it in the pan, the second one brings it to the plate.
    play.tap("PlateCounter").tap("Dosai").tap("Chapati").wait(6).drag("Pan", "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), Foods{}) << "that touch has only folded it";
    EXPECT_TRUE(find("indian-pan-dosai-folded"));
    play.drag("Pan", "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), Foods{"dosai"});

    play.tap("Dosai").wait(12).tap("Pan").wait(1.5f);
    EXPECT_TRUE(find("indian-pan-dosai-folded-burnt")) << "folding doesn't put off the burning";
}

TEST_F(Indian, FoodThatNobodyTakesGoesBackAndTheNextOneNeedsItsTime) {
    play.tap("Chapati").wait(6).drag("Pan", "Dhal").wait(1);
    EXPECT_EQ(inside("Pan"), Foods{"chapati"});
    // The chapati had been in the pan for 7 s. If the dosai went on from there it would be done by
    // now, but after its own 4 s it is still cooking.
    play.drag("Pan", "trash bin").tap("Dosai").wait(4);
    EXPECT_EQ(state("Pan"), Readiness::working);
}

TEST_F(Indian, ASamosaIsFilledAndFoldedAndWaitsForTheWok) {
    // The filling is refused before there is a skin, the second skin because there is one, and a
    // tray without filling doesn't fold.
    play.tap("SamosaFilling").tap("SamosaSkin").tap("SamosaSkin").wait(0.5f).tap("SamosaFoldingTray");
    EXPECT_EQ(inside("SamosaFoldingTray"), Foods{"samosaSkin"});
    // The tandoori takes up the wok first, so the folded samosa can't go on and has to stay in the
    // tray. Once the bin has emptied the wok, a tap on the tray sends it over.
    play.tap("Tandoori").tap("SamosaFilling").wait(0.5f).tap("SamosaFoldingTray").tap("SamosaFoldingTray").wait(30);
    EXPECT_EQ(state("SamosaFoldingTray"), Readiness::ready) << "it doesn't burn there";
    play.drag("Wok", "trash bin").tap("SamosaFoldingTray").tap("PlateCounter").wait(7).drag("Wok", "Plate 1");
    EXPECT_EQ(dish("Plate 1"), Foods{"samosa"});
    EXPECT_EQ(inside("SamosaFoldingTray"), Foods{});
}

TEST_F(Indian, ABasketOfFoldedSamosasWouldFeedTheWokDirectly) {
    find("Tandoori")->get<Ingredient>()->food = "foldedSamosa";
    play.tap("Tandoori").tap("PlateCounter").wait(7).drag("Wok", "Plate 1");
    EXPECT_EQ(dish("Plate 1"), Foods{"samosa"});
}

TEST_F(Indian, APlateTakesOneBreadAndOneSide) {
    struct {
        std::vector<const char*> dragged;
        // Curry needs bread under it, so the first dhal is refused, and so is the potato curry on
        // tandoori alone. Tandoori counts as the side: in the first row the mutton curry keeps it
        // out, in the second it keeps out the curry.
        Foods onPlate;
    } cases[] = {{{"Dhal", "Pan", "MuttonCurry", "Dhal", "Wok"}, {"chapati", "muttonCurry"}},
                 {{"Wok", "PotatoCurry", "Pan", "PotatoCurry"}, {"tandoori", "chapati"}}};
    // The tandoori that the first row refuses stays in the wok through the second row's 7 s and
    // must still be good then.
    RunningBoosts::superBurnerBoost = true;
    for (auto& one : cases) {
        play.tap("Chapati").tap("Tandoori").tap("PlateCounter").wait(7);
        for (auto* thing : one.dragged) play.drag(thing, "Plate 1").wait(0.5f);
        EXPECT_EQ(dish("Plate 1"), one.onPlate);
        play.drag("Plate 1", "trash bin").wait(0.5f);
    }
}

namespace {

// Guests come one by one, and each wants so many chapatis.
struct IndianGuests : testing::Test {
    void open(int guests, int dishes) {
        GameDataPlayerPrefs::setInt("MurukkuTutorial", 0);
        GameDataPlayerPrefs::setInt("MurukkuAmount", 6);
        play.emplace("IndianScene", Level{10});
        arrivals().plan = DishPlan(guests, SetupDish{std::vector(dishes, DishType{"Chapati", {}}), 4, 1});
        arrivals().dessert.chance = 100;
        play->waitUntil(waiting);
    }
    void serve() {
        play->tap("PlateCounter").wait(0.3f);
        find("Plate 1")->get<Plate>()->add({"chapati"});
        play->drag("Plate 1", "Guest 1").wait(0.5f);
    }

    std::optional<Play> play;
};
}  // namespace

TEST_F(IndianGuests, TipEachDishAndPayTheMurukkuWithTheRest) {
    open(1, 2);
    RunningBoosts::doubleProfitBoost = true;
    serve();
    play->waitUntil([] { return waiting()->dessert->isOpen(); });
    EXPECT_NEAR(waiting()->patienceLeft(), theLevel().patience / 2, 0.2f);
    play->drag("Murukku", "Guest 1");
    serve();
    float before = OtherData::totalMoney();
    play->tap("Money 1").waitUntil(isOver, 5).wait(10);
    // The first chapati brings 7 with a tip of 4, the murukku 8, the second chapati 7 with a tip
    // of 3. That makes 29, and the boost doubles the tips as well: 58.
    EXPECT_EQ(OtherData::totalMoney(), before + 2 * (7 + 4 + 8 + 7 + 3)) << "a quick tap on the last coins pays once";
}

TEST_F(IndianGuests, TakeNothingOnTheirWayOutAndTheirCoinsAreSweptUp) {
    open(1, 2);
    serve();
    // The plate is laid out while the guest still sits, so that it is at hand the moment he turns
    // to go.
    play->tap("PlateCounter").waitUntil([] { return !waiting(); });
    auto& plate = *find("Plate 1")->get<Plate>();
    plate.add({"chapati"});
    EXPECT_FALSE(find("Leaving guest")->get<Guest>()->take(plate));
    play->waitUntil(isOver, 5);
    // Nobody tapped the coins for the one dish, 7 + 4 = 11, and yet they count when the level
    // ends.
    EXPECT_EQ(theLevel().row().playerHighScore(), 7 + 4);
}

TEST_F(IndianGuests, TheLevelEndsWhenTimeRunsOutBetweenTwo) {
    open(3, 1);
    serve();
    play->tap("Money 1");
    // Leaves one second, less than the next guest needs to come, so the level ends with two of the
    // plan unserved.
    theLevel().timeLimit = theLevel().timeUsed() + 1;
    play->waitUntil(isOver, 10);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(theLevel().served, 1);
    EXPECT_EQ(arrivals().toCome(), 0) << "the HUD waits for nobody who won't come";
}

TEST_F(IndianGuests, AQuickTapOnTheLastCoinsEndsTheLevelOnce) {
    open(1, 1);
    int ends = 0;
    theLevel().endEvent.add([&ends] { ++ends; });
    serve();
    ASSERT_TRUE(find("Leaving guest"));
    // The coins are taken while the guest is still walking out. Both his leaving and the tap could
    // end the level, and the 15 s give a second end time to show itself.
    play->tap("Money 1").wait(15);
    EXPECT_EQ(ends, 1);
    EXPECT_EQ(SaveData::gameData().customerCountDailyTask, 1);
}

TEST_F(IndianGuests, TheNextOneComesTwoIntervalsAfterOneHasSatDown) {
    open(2, 1);
    // Allows two guests at once, or the second would wait for the seat of the first. The interval
    // in the plan is 4 s, so he is due after 8: not there at 7.5, there at 8.5.
    arrivals().plan[0].maxCustomer = 2;
    play->wait(7.5f);
    EXPECT_FALSE(find("Guest 2"));
    play->wait(1);
    EXPECT_TRUE(find("Guest 2"));
}
