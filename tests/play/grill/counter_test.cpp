/*
 * Works the grill counter by taps and drags and checks what each place accepts, what a dish is
 * worth and what the bin charges. Food goes from its basket to the board or straight on the fire,
 * then to the plate, and the tests compare the foods at each stop. The tests on Grill share one
 * running scene, while those on levels and shops start a Play of their own. Where a setting has to
 * be there when the scene begins, it is written first and the scene is opened again.
 */
#include "tests/play/counter.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/portion.h"
#include "stall/engine/guests/arrivals.h"

using Prefs = GameDataPlayerPrefs;

// The names are those of the objects in the scene. After the two times the food is done and not
// yet burnt: taufu and wraps take 6 s on the brazier, lemang takes 9 s on the rack.
struct Grill : Counter {
    Grill() : Counter("GrillScene") {}
    static constexpr auto board = "WrapPlace", brazier = "PotTaufu", rack = "PotLemang", bin = "trash bin";
    static constexpr Seconds grilled = 6, roasted = 9;

    // The bread has to lie on the board before the first basket, since a filling without bread is
    // refused. What the board refuses is simply left out, so a caller may pass doubles on purpose.
    void fillWrap(const std::vector<std::string>& baskets) {
        play.tap("Wrapper").wait(0.5f);
        for (auto& basket : baskets) drop(basket, board);
    }
};

TEST_F(Grill, TaufuIsStuffedOnThePlateWithEachFillingOnce) {
    play.tap("PlateCounter").tap("TaufuBakar").wait(grilled);
    drop("Taugeh", "Plate 1");
    EXPECT_EQ(dish("Plate 1"), Foods{});
    // The first taugeh came before the taufu and was refused. Now cucumber and one taugeh go on,
    // while the second taugeh, the rendang and the lettuce stay off.
    for (auto* thing : {brazier, "Cucumber", "Taugeh", "Taugeh", "RendangBeef", "Lettuce"}) drop(thing, "Plate 1");
    EXPECT_EQ(dish("Plate 1"), (Foods{"taufuBakar", "cucumber", "taugeh"}));
}

TEST_F(Grill, OneRendangMakesALemangPlate) {
    play.tap("PlateCounter").tap("TaufuBakar").tap("Lemang").wait(roasted);
    // Here the meat may come first. It then keeps out the taufu, the second rendang and the
    // carrot, and only the lemang joins it.
    for (auto* thing : {"RendangBeef", brazier, "RendangChicken", rack, "Carrot"}) drop(thing, "Plate 1");
    EXPECT_EQ(dish("Plate 1"), (Foods{"rendangBeef", "lemang"}));
}

TEST_F(Grill, EveryWrapKeepsItsFillingsAndTheirPricesThroughTheFire) {
    // Two kebabs with four sets of extras make eight wraps, and each has tomato, kebab and lettuce
    // besides.
    const std::vector<std::string> extras[] = {{}, {"Onion"}, {"Cucumber"}, {"Cucumber", "Onion"}};
    for (auto* kebab : {"KebabChicken", "KebabLamb"})
        for (auto& extra : extras) {
            auto baskets = together(extra, {"Tomato", kebab, "Lettuce"});
            SCOPED_TRACE(listed(baskets));
            fillWrap(baskets);
            drop(board, brazier);
            play.tap("PlateCounter").wait(grilled);
            drop(brazier, "Plate 1");
            drop("Cucumber", "Plate 1");  // too late

            // One more than the baskets because of the bread: cucumber, onion, tomato, kebab and
            // lettuce are five baskets and six foods. The late cucumber must not add to it.
            EXPECT_EQ(dish("Plate 1").size(), baskets.size() + 1);
            for (auto& food : dish("Plate 1")) EXPECT_TRUE(find("Plate 1")->child(food)) << food << " isn't drawn";
            float sum = price("Wrapper");
            for (auto& row : baskets) sum += price(row);
            EXPECT_EQ(worth("Plate 1"), sum);
            // Clears the plate, as the next round expects its own wrap on "Plate 1".
            drop("Plate 1", bin);
        }
}

TEST_F(Grill, OnlyAWholeWrapGoesOnAFreeBrazier) {
    drop("KebabChicken", board);
    EXPECT_EQ(inside(board), Foods{}) << "there is no bread yet";
    // The second kebab and the second lettuce are refused, and without a tomato the wrap isn't
    // whole, so the brazier doesn't take it.
    fillWrap({"KebabChicken", "KebabLamb", "Lettuce", "Lettuce"});
    drop(board, brazier);
    EXPECT_EQ(inside(board), (Foods{"openWrapper", "kebabChicken", "lettuce"}));

    // Now the wrap is whole, but the taufu holds the brazier, and a plate takes no wrap that
    // hasn't been grilled. It moves only when the bin has emptied the brazier.
    drop("Tomato", board);
    play.tap("PlateCounter").tap("TaufuBakar").wait(0.5f);
    drop(board, brazier);
    drop(board, "Plate 1");
    EXPECT_EQ(inside(brazier), Foods{"taufuBakar"});
    EXPECT_EQ(dish("Plate 1"), Foods{});
    drop(brazier, bin);
    drop(board, brazier);
    EXPECT_EQ(inside(board), Foods{});
}

TEST_F(Grill, TheBinChargesFillingsUnlessTheyAreRawOrBurntAndNeverAGlass) {
    fillWrap({"KebabLamb"});
    drop(board, bin);
    // On the board the kebab is charged with the bread. Taking the sum and setting it to 0 in one
    // go keeps each check to a single throw.
    EXPECT_EQ(std::exchange(lost, 0), price("Wrapper") + price("KebabLamb"));

    float fillings = price("KebabLamb") + price("Lettuce") + price("Tomato");
    // The bread is charged each time. Its fillings are free at 0 s, when they are raw, and at 15
    // s, when they are burnt, but cost their full price at 6 s.
    for (auto [time, charged] : {std::pair{0.f, 0.f}, {grilled, fillings}, {15, 0}}) {
        fillWrap({"KebabLamb", "Lettuce", "Tomato"});
        drop(board, brazier);
        drop(brazier, "Tray 2");  // comes back with all that is in it
        play.wait(time);
        drop(brazier, bin);
        EXPECT_EQ(std::exchange(lost, 0), price("Wrapper") + charged) << "after " << time << " s";
    }

    play.tap("Dispenser").wait(0.5f).tap("Dispenser").wait(4);
    ASSERT_EQ(state("Dispenser"), Readiness::ready);
    drop("Dispenser", bin);
    EXPECT_EQ(inside("Dispenser"), Foods{});
    EXPECT_EQ(lost, 0);
}

TEST_F(Grill, AnUpgradeRaisesThePriceOnce) {
    auto& table = StallTable::here();
    float before = price("TaufuBakar");
    table.improve(*findNamed(table.upgradeItem, "TaufuBakar"));
    play.tap("PlateCounter").tap("TaufuBakar").wait(grilled);
    drop(brazier, "Plate 1");
    EXPECT_EQ(worth("Plate 1"), before + 1);
}

TEST_F(Grill, TheNextLevelFindsTheBrazierEmpty) {
    fillWrap({"KebabChicken", "Lettuce", "Tomato"});
    drop(board, brazier);
    // Shows that something lies on the fire, or the last check would pass even if nothing had ever
    // been there.
    ASSERT_TRUE(find(brazier)->child("content"));
    scenes::open("GrillScene");
    play.wait(0.5f);
    EXPECT_FALSE(find(brazier)->child("content"));
}

TEST_F(Grill, TheSpareTrayKeepsAStockOfItsOwn) {
    Prefs::setInt("KuihLapisAmountGrill", 1);
    scenes::make("grill/spare-curry-puffs").setWorldPosition({0, 2});
    play.wait(0.1f);
    EXPECT_EQ(find("BuyCurryPuff")->get<DessertTray>()->left(), 1);
    drop("BuyCurryPuff", bin);
    // The default of -1 tells a stock that went down from 1 to 0 from one that was never written.
    EXPECT_EQ(Prefs::getInt("KuihLapisAmountGrill", -1), 0);
}

TEST_F(Grill, TheStreamGetsShorterWithEachStepOfTheDispenser) {
    // The steps are not even: the first takes off 0.1, and the third is at 0.8. The length is read
    // half a second after the second tap, while it still pours, and the bin then frees the
    // dispenser for the next round.
    for (auto [steps, length] : {std::pair{0, 1.f}, {1, 0.9f}, {3, 0.8f}}) {
        findNamed(StallTable::here().upgradeItem, "Dispenser")->level() = steps;
        play.tap("Dispenser").wait(0.5f).tap("Dispenser").wait(0.5f);
        EXPECT_EQ(find("Dispenser")->child("stream")->scale.y, length);
        play.wait(4);
        drop("Dispenser", bin);
    }
}

TEST(GrillLevel, AnOrderHasAMarkForEachVegetable) {
    Play play{"GrillScene", Level{30}};
    std::vector<DishType> order{{"TaufuBakar", {"Cucumber", "Taugeh"}},
                                {"Wrap", {"KebabLamb", "Lettuce", "Tomato", "Onion"}},
                                {"Lemang", {"RendangBeef"}}};
    find<PlannedArrivals>()->plan = {SetupDish{order, 0.5f, 1}};
    play.waitUntil([] { return find("Guest 1"); });
    std::vector<Foods> marks;
    for (auto& dish : find("Guest 1")->get<Guest>()->order()) {
        // Each dish gets its list before its pieces are looked at, so the lemang, which has no
        // vegetable, still counts as an empty one. The kebab in the wrap has no mark either.
        marks.emplace_back();
        for (auto& piece : dish.icon->child(0)->children())
            if (piece->name() == "mark") marks.back().push_back(piece->get<Sprite>()->drawing);
    }
    EXPECT_EQ(marks, (std::vector<Foods>{{"grill-mark-taugeh", "grill-mark-cucumber"},
                                         {"grill-mark-lettuce", "grill-mark-tomato", "grill-mark-onion"},
                                         {}}));
}

TEST(GrillPlan, AnUnknownSideIsPassedOver) {
    EXPECT_EQ(StallTable::of("Grill").foodsOf("TaufuBakar", {"Durian", "Carrot"}), (Foods{"taufuBakar", "carrot"}));
}

TEST(GrillShop, ListsWhatFollowsTaufuInTheTableRightBehindIt) {
    for (auto& item : StallTable::of("Grill").upgradeItem) item.unlock() = item.from <= 9;
    Play play{"UpgradeGrill"};
    Foods names;
    for (auto& entry : find("goods")->children()) names.push_back(entry->name());
    // Only the first nine entries matter. A shorter list would be filled up with empty names and
    // fail the comparison.
    names.resize(9);
    EXPECT_EQ(names, (Foods{"TaufuBakar", "SoyaCincau", "Cucumber", "Carrot", "Taugeh", "Lemang", "RendangBeef",
                            "RendangChicken", "Wrapper"}));
}

TEST(GrillLevel, TheCurryPuffLessonBeginsWithAnEmptyBasket) {
    Play play{"GrillScene", Level{14}};
    Tutorial::find("curryPuff")->setDone(false);
    Prefs::setInt("KuihAmountKaripap", 6);
    Prefs::setInt("KuihLapisAmountGrill", 6);
    SaveData::gameData().gems = 0;
    // Opened again because the lesson starts with the scene, and the stocks of 6 must be there
    // before it. It empties both trays, whatever the player had.
    scenes::open("GrillScene");
    play.wait(0.5f);
    EXPECT_EQ(find<DessertTray>()->left(), 0);
    EXPECT_TRUE(find("CurryPuff")->child("buy")->isOn());
    EXPECT_EQ(Prefs::getInt("KuihLapisAmountGrill", -1), 0);

    play.waitUntil([] { return find("Next"); }).wait(3).tap("Next");
    play.tap("CurryPuff").wait(1).tap("Refill").wait(1).drag("CurryPuff", "Guest 1").wait(2);
    EXPECT_EQ(Prefs::getInt("CurryPuffTutorial", 0), 4);
    // The basket began at 0, so the refill brought 6 and the guest took one. It works although the
    // player has no gems.
    EXPECT_EQ(Prefs::getInt("KuihAmountKaripap", 0), 5);
}

TEST(GrillLevel, TheClockRunsWhileASecondChanceShowsTheGoal) {
    Play play{"GrillScene", Level{2}};
    play.waitUntil([] { return find("Yes"); }, 400);
    // Nobody was served, so the level ran out by itself. The second chance starts the clock from
    // 0, and after 3 s it must show about 3.
    RunningLevel::the()->secondChance();
    play.wait(3);
    EXPECT_NEAR(RunningLevel::the()->timeUsed(), 3, 0.1);
}

TEST(GrillLevel, AMissingFirstLessonLocksNoLaterLevel) {
    Play play{"GrillScene", Level{5}};
    Tutorial::find("taufuBakar")->setDone(false);
    scenes::open("GrillScene");
    play.wait(0.1f).waitUntil([] { return find("Guest 1") && find("Guest 1")->get<Guest>()->isWaiting(); });
    // A lesson that still held the counter would swallow this tap, and no plate would appear.
    play.tap("PlateCounter").wait(0.5f);
    EXPECT_TRUE(find("Plate 1"));
}
