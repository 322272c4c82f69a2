/*
 * Plays bakery levels with a fixed plan of guests, and visits the menus around the Bakery and
 * Pizza stalls. In the fixture, open comes first: it starts the level, puts in the plan and waits
 * for a guest. Then serve builds a dish on Plate 1 and hands it over, while coins stay on the
 * counter until a test taps them. The other tests open menu scenes directly and prepare the shared
 * save, stored preferences or clock beforehand.
 */
#include "tests/play/guests.h"
#include "devtools/play.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/save_data.h"
#include "stall/engine/guests/arrivals.h"

#include <gtest/gtest.h>

namespace {
using Prefs = GameDataPlayerPrefs;

// Guests come one by one, and all order the same.
struct BakeryGuests : testing::Test {
    void open(int guests, std::vector<DishType> order) {
        play.emplace("BakeryScene", Level{10});
        // The table's own plan is replaced before the first wait lets guests arrive.
        find<SeatedArrivals>()->plan = DishPlan(guests, SetupDish{std::move(order), 2, 1});
        find<SeatedArrivals>()->dessert.chance = 100;
        play->waitUntil(waiting);
    }
    void serve(std::initializer_list<const char*> foods) {
        play->waitUntil(waiting).tap("PlateCounter").wait(0.3f);
        // Foods are laid down in the order given, so a cake has to be named before its topping.
        for (auto* food : foods) play->drag(food, "Plate 1").wait(0.3f);
        play->drag("Plate 1", "Guest 1").wait(0.5f);
    }

    const DishType donut{"", {"ChocolateDonut"}};
    // Empty until open is called, so a test can store preferences before the scene reads them.
    std::optional<Play> play;
};
}  // namespace

TEST_F(BakeryGuests, AToppingIsOrderedWithThePlainCakeAndShownOnThatCakeOnly) {
    open(1, {{"StrawberryTopping", {"CheeseCake"}}, {"", {"CheeseCake"}}});
    EXPECT_TRUE(waiting()->order()[0].icon->child(0)->child("strawberryTopping"));
    EXPECT_FALSE(waiting()->order()[1].icon->child(0)->child("strawberryTopping"));
    serve({"CheeseCake"});
    // The dishes are served in the reverse of the order they were planned in; either wish may be
    // met first.
    serve({"CheeseCake", "StrawberryTopping"});
    play->tap("Money 1");
    // The plain cake brings 10, the topped one 13, and 4 is added for each of the two dishes,
    // which makes 31.
    EXPECT_EQ(OtherData::moneyCollect(), 10 + 13 + 2 * 4);
}

TEST_F(BakeryGuests, CoinsOfAHalfServedOneDontFreeTheSeatUnderTheNext) {
    open(2, {donut, donut});
    serve({"ChocolateDonut"});
    // The first guest gets one of two donuts and runs out of patience. The coins are tapped only
    // when the next guest is waiting, and three seconds are left for a wrongly freed seat to show.
    play->waitUntil([] { return theLevel().lost == 1; }).waitUntil(waiting).tap("Money 0").wait(3);
    EXPECT_EQ(OtherData::moneyCollect(), 6 + 4);
    EXPECT_TRUE(find<Seats>()->isTaken(1));
    EXPECT_FALSE(isOver());
}

TEST_F(BakeryGuests, TimeThatRunsOutBetweenTwoOfThemEndsTheLevel) {
    open(5, {donut});
    serve({"ChocolateDonut"});
    play->tap("Money 1");
    // The limit falls half a second from now, after the first guest is done and with four of the
    // five still to come.
    theLevel().timeLimit = theLevel().timeUsed() + 0.5f;
    play->waitUntil(isOver, 10);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(theLevel().served, 1);
}

TEST_F(BakeryGuests, EachCoinIsPaidOnceOverASecondChance) {
    open(1, {donut});
    // The total may already hold money, so the test compares the gain and not the sum.
    float before = OtherData::totalMoney();
    serve({"ChocolateDonut"});
    play->tap("Money 1").waitUntil([] { return find("Yes") != nullptr; }, 15).wait(1).tap("Yes");
    play->waitUntil(waiting);
    EXPECT_EQ(Play::words("customers/words"), "4") << "the first of five has come";
    for (int guest = 0; guest < 5; ++guest) {
        play->waitUntil(waiting);
        serve({"ChocolateDonut"});
        play->tap("Money 1");
    }
    play->waitUntil(isOver, 15).wait(3);
    // One guest before the second chance and five after it make 6 * 10 = 60; paying the first
    // coins again would make 70.
    EXPECT_EQ(OtherData::totalMoney(), before + 6 * (6 + 4));
}

TEST_F(BakeryGuests, ACupcakeFromAnOldStockIsTakenOnlyFromHalfPatienceOn) {
    Prefs::setInt("BakeryCupCakeTutorial", 0);
    // The stock is stored under this longer key and read below under the shorter one, so it must
    // be in place before the level opens.
    Prefs::setInt("BakeryCupCakeAmountBakeryCupCake", 4);
    open(1, {donut});
    play->drag("CupCake", "Guest 1").wait(1);
    // The guest still has more than half of the patience, so the cupcake is refused and the stock
    // stays at 4.
    EXPECT_EQ(Prefs::getInt("BakeryCupCakeAmount", 0), 4);
    play->waitUntil([] { return waiting()->dessert->isOpen(); });
    // Patience is counted in seconds here, not as a fraction.
    EXPECT_NEAR(waiting()->patienceLeft(), theLevel().patience / 2, 0.2f);
    play->drag("CupCake", "Guest 1");
    EXPECT_EQ(Prefs::getInt("BakeryCupCakeAmount", 0), 3);
    serve({"ChocolateDonut"});
    play->tap("Money 1");
    EXPECT_EQ(OtherData::moneyCollect(), 6 + 9 + theLevel().tips);
}

TEST(BakeryDiningRoom, EachStepHasItsOwnWaitWhichLokLoksRecordKeeps) {
    SaveData::gameData().totalMoney = 1000;
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    // The clock is set by hand, so moving it on by ten minutes completes the first step without
    // playing through the wait.
    DateTimeHelper::setNow(now);
    Play play{"UpgradeInteriorBakery"};
    play.wait(1).tap("Sofa").tap("buy").wait(1).tap("Buy").wait(1);
    EXPECT_EQ(Play::words("time"), "00:10:00");
    DateTimeHelper::setNow(now + std::chrono::minutes(10));
    play.wait(1).tap("done").wait(2).tap("Sofa").tap("buy").wait(1).tap("Buy").wait(1);
    EXPECT_EQ(Play::words("time"), "01:00:00");
    EXPECT_TRUE(SaveData::gameData().lokLokData.checkUpgradeTimeRecord("Bakery_Sofa"));
}

TEST(BakeryAndPizza, AreSetUpAndReachedFromTheMap) {
    GameData& save = SaveData::gameData();
    save.gems = 20 + 22;
    for (int level = 1; level <= 30; ++level) {
        save.lokLokData.getLevelScoreRecord(level, 1, 1);
        save.bakeryData.getLevelScoreRecord(level, 1, 1);
    }
    for (std::string stall : {"Bakery", "Pizza"}) {
        Play play{"MainMenu"};
        play.tap(stall).wait(1).tap("Open").wait(1).tap("Play");
        // The scene's name alone is not enough, because the loading must be over before anything
        // is looked up.
        play.waitUntil([&] { return World::the().scene() == stall + "LevelSelect" && !Loading::isLoading(); }).wait(1);
        EXPECT_TRUE(find("Level 1"));
        EXPECT_TRUE(Prefs::hasKey(stall + "FirstSetup"));
    }
}

TEST(BakeryAndPizza, SellNoStoveForTheirOvensGainNothingByIt) {
    // The first element is spelled out as a pair so that the type of the list can be deduced; the
    // second can then be plain braces.
    for (auto [shop, oven] : {std::pair("UpgradeBakery", "Griller"), {"UpgradePizza", "Oven"}}) {
        Play play{shop, Level{3}};
        play.wait(1).tap("Equipment").wait(1);
        EXPECT_TRUE(find(oven));
        EXPECT_FALSE(find("Stove")) << shop;
    }
}

TEST(BakeryAndPizza, EitherChairOffersThePair) {
    for (auto* room : {"UpgradeInteriorBakery", "UpgradeInteriorPizza"}) {
        Play play{room};
        play.wait(1).tap("other chair").wait(1);
        // The tap goes to the other chair, but the panel hangs under the object named Chair.
        EXPECT_TRUE(find("Chair")->child("panel")->isActive()) << room;
    }
}
