/*
 * Plays whole dimsum levels through taps and drags and checks what guests pay, how long they wait
 * and who gets which seat. The fixture's open() writes the dessert stock, starts the scene, swaps
 * in a plan of its own and returns once a guest waits. From there serve() hands over one dish at a
 * time at seat 1, and the tests read the money, the seats and the result panel. A rare guest comes
 * on top of the plan, so several tests make its chance 0 or 1 to know who sits there.
 */
#include "tests/play/guests.h"
#include "devtools/play.h"
#include "engine/input/picking.h"
#include "engine/ui/button.h"
#include "meta/boosts/running_boosts.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/dimsum/rare_guest.h"
#include "stall/engine/counter/plate.h"
#include "stall/engine/level/level_result.h"

#include <gtest/gtest.h>

namespace {

// Guests come one by one, and each wants so many siew mai.
struct DimsumGuests : testing::Test {
    // The stock is written before the scene starts, the plan and the chance of a rare guest right
    // after it, before the first guest is asked for his order. A rareChance of 1 makes the first
    // guest a rare one, provided that there is dessert in stock.
    void open(int guests, int dishes, int desserts = 0, float rareChance = 0) {
        GameDataPlayerPrefs::setInt("LiushabaoTutorial", 0);
        GameDataPlayerPrefs::setInt("LiushabaoAmount", desserts);
        play.emplace("DimsumScene", Level{10});
        arrivals().plan = DishPlan(guests, SetupDish{std::vector(dishes, DishType{"SiewMai", {}}), 1, 1});
        find<dimsum::TeaHouseArrivals>()->rareChance = rareChance;
        play->waitUntil(waiting);
    }
    // Puts the food straight on the plate, so no cooking time enters into the sums. It counts on
    // the guest sitting at seat 1 and on the new plate being the first one.
    void serve() {
        play->waitUntil(waiting).tap("PlateCounter").wait(0.3f);
        find("Plate 1")->get<Plate>()->add({"siewMai"});
        play->drag("Plate 1", "Guest 1").wait(0.5f);
    }
    // Needs a guest who waits, since the result of waiting() is used without a check; hence the
    // order in "waiting() && isRare()".
    static bool isRare() { return waiting()->object().get<dimsum::RareGuest>(); }

    // Empty until open() or the test itself fills it, so that settings can be written before the
    // scene starts.
    std::optional<Play> play;
};
}  // namespace

TEST_F(DimsumGuests, TipOnceBesideTheBoostAndAreCounted) {
    open(3, 2);
    RunningBoosts::tripleProfitBoost = true;
    for (int guest = 1; guest <= 2; ++guest) {
        serve();
        serve();
        play->tap("Money 1");
        // Two siew mai at 8 coins, tripled, are 48, and the tip of 4 is added once and not
        // tripled: 52 for each guest, 104 after the second.
        EXPECT_EQ(OtherData::moneyCollect(), guest * (3 * 2 * 8 + 4));
    }
    serve();
    play->waitUntil([] { return theLevel().lost == 1; }).wait(3);
    EXPECT_FALSE(isOver()) << "the coins of a guest who got half hold the seat too";
    play->tap("Money 1").waitUntil(isOver, 5);
    // The third guest got one dish of two: 3 * 8 = 24 and no tip, so 104 + 24 = 128. He counts as
    // lost although he paid.
    EXPECT_EQ(OtherData::moneyCollect(), 2 * 52 + 3 * 8);
    EXPECT_EQ(find<LevelResult>()->served->words, "2");
    EXPECT_EQ(find<LevelResult>()->lost->words, "1");
    EXPECT_EQ(theLevel().table().save().customerserve, 2);
}

// Starts the scene without open(), which would return only when the guest already sits. At 0.9 s
// he still stands at the door, at 1.2 s he has left it.
TEST_F(DimsumGuests, TakeTheirSeatASecondBeforeTheyWalkIn) {
    play.emplace("DimsumScene", Level{10});
    play->waitUntil([] { return find("Guest 1"); });
    Vec2 door = find("Guest 1")->worldPosition();
    play->wait(0.9f);
    EXPECT_EQ(find("Guest 1")->worldPosition(), door);
    play->wait(0.3f);
    EXPECT_NE(find("Guest 1")->worldPosition(), door);
}

TEST_F(DimsumGuests, WishForADessertEachTimeTheyTurnImpatient) {
    open(1, 5, 6);
    auto wishes = [] { return waiting()->dessert->isOpen(); };
    play->waitUntil(wishes);
    EXPECT_NEAR(waiting()->patienceLeft(), theLevel().patience / 2, 0.2f);
    play->wait(8.1f);
    EXPECT_FALSE(wishes());
    // Four of the five dishes only, so that the guest stays and can turn impatient a second time.
    // The fifth dish, after the dessert, completes the order.
    for (int i = 0; i < 4; ++i) serve();
    play->waitUntil(wishes).drag("LiuShaBao", "Guest 1");
    EXPECT_EQ(GameDataPlayerPrefs::getInt("LiushabaoAmount", 0), 5);
    serve();
    play->tap("Money 1");
    EXPECT_EQ(OtherData::moneyCollect(), 5 * 8 + 10 + theLevel().tips);
}

TEST_F(DimsumGuests, TheRareOnesGiftHoldsTheSeatUntilItIsOpened) {
    open(1, 1, 6, 1);
    ASSERT_TRUE(isRare());
    EXPECT_EQ(arrivals().toCome(), 1) << "a rare guest is none of the plan";
    serve();
    ASSERT_TRUE(waiting()) << "the dessert is missing";
    EXPECT_FALSE(waiting()->bubble->paper->object().isActive());
    EXPECT_TRUE(waiting()->dessert->bubble->isActive());
    play->drag("LiuShaBao", "Guest 1").wait(5);
    EXPECT_FALSE(find("Money 1"));
    EXPECT_TRUE(find<Seats>()->isTaken(1));
    const Vec2 foot = find("Gift")->worldPosition();
    EXPECT_EQ(picking::first(foot + Vec2{0, 0.1f}), find("Gift")) << "though a steamer stands behind it";
    // The second tap comes while the gift is opening and must do no harm. The seat then goes to
    // the planned guest, who is an ordinary one although the chance is still 1.
    play->tap("Gift").tap("Gift").waitUntil(waiting, 10);
    EXPECT_FALSE(find("Gift"));
    ASSERT_TRUE(waiting());
    EXPECT_FALSE(isRare()) << "one in a level";
}

TEST_F(DimsumGuests, TheRareOneLeavesNothingWithoutTheDessert) {
    open(1, 1, 6, 1);
    serve();
    play->waitUntil([] { return !waiting(); }).wait(0.5f);
    EXPECT_FALSE(find("Gift"));
    EXPECT_FALSE(find("Money 0") || find("Money 1"));
    EXPECT_TRUE(find<Seats>()->isTaken(1)) << "it was free at once, and the next guest is on the way";
}

TEST_F(DimsumGuests, TheRareOneWaitsForTheDessertAsLongAsABoostKeepsItPatient) {
    open(1, 1, 6, 1);
    RunningBoosts::infiniteCustomerTimeBoost = true;
    play->wait(2 * theLevel().patience);
    EXPECT_TRUE(waiting() && isRare());
    RunningBoosts::infiniteCustomerTimeBoost = false;
    play->wait(theLevel().patience + 1);
    EXPECT_FALSE(waiting());
}

TEST_F(DimsumGuests, NoRareOneComesToAnEmptyTray) {
    open(1, 1, 0, 1);
    EXPECT_FALSE(isRare());
}

TEST_F(DimsumGuests, TwoWhoAreAskedForAtOnceHaveTheirOwnSeatsAndOrders) {
    open(3, 1);
    arrivals().plan[1] = {{{"BBQBun", {}}}, 1, 3};
    arrivals().plan[2] = {{{"SpringRoll", {}}}, 1, 3};
    // Both calls come without a frame in between, so the second must already see the seat and the
    // order that the first one took.
    for (int i = 0; i < 2; ++i) arrivals().collected(*find("Stove"));
    ASSERT_TRUE(find("Guest 2") && find("Guest 3"));
    EXPECT_EQ(find("Guest 2")->get<Guest>()->order()[0].foods, Foods{"bbqBun"});
    EXPECT_EQ(find("Guest 3")->get<Guest>()->order()[0].foods, Foods{"springRoll"});
}

TEST_F(DimsumGuests, ThereIsNoSecondChanceAfterTheTimeIsOver) {
    open(3, 1);
    // The guest who already sits may still be served and pays 8 + 4, but the two others of the
    // plan no longer come.
    theLevel().timeLimit = 0;
    serve();
    float before = OtherData::totalMoney();
    play->tap("Money 1").waitUntil(isOver, 5).wait(3);
    EXPECT_FALSE(find("Yes")) << "nobody would come";
    EXPECT_TRUE(find("Replay")->get<Button>()->isInteractable());
    EXPECT_EQ(OtherData::totalMoney(), before + 8 + 4);
}

TEST_F(DimsumGuests, ASecondResultCountsOnlyWhatIsNewForTheDailyTasks) {
    open(1, 1);
    GameData& save = SaveData::gameData();
    float before = OtherData::totalMoney();
    for (int results = 1; results <= 2; ++results) {
        serve();
        play->tap("Money 1").waitUntil(isOver, 5).wait(3);
        // Each round earns 8 + 4 = 12. The second result shows 24 coins and takes off the 12 that
        // were paid before, so the purse and the daily tasks grow by 12 and not by 24.
        EXPECT_EQ(OtherData::totalMoney(), before + results * (8 + 4));
        EXPECT_EQ(save.moneyCountDailyTask, results * (8 + 4));
        EXPECT_EQ(save.customerCountDailyTask, results);
        EXPECT_EQ(Play::words("lines/coins/value"), std::to_string(results * (8 + 4)));
        EXPECT_EQ(Play::words("lines/before/value"), results == 1 ? "" : "-12");
        EXPECT_NEAR(std::stof(Play::words("lines/spare/value")), theLevel().timeLeft(), 1) << "shown, but not paid";
        if (results == 2) break;
        play->tap("Yes").waitUntil([] { return !isOver(); });
        arrivals().plan.resize(1);  // of the five guests that the second chance brings
    }
    EXPECT_FALSE(find("Yes")) << "one second chance in a level";
}

TEST_F(DimsumGuests, TheRareOneIsCountedAndEachDishMakesItWaitLongerForTheDessert) {
    open(1, 1, 6, 1);
    play->wait(10);
    serve();
    // With the 10 s before and the waits inside serve(), more than the whole patience has passed
    // by now. The guest is still there only because the dish gave some of it back.
    play->wait(theLevel().patience - 10);
    ASSERT_TRUE(waiting() && isRare());
    play->drag("LiuShaBao", "Guest 1").wait(1);
    EXPECT_TRUE(find("Gift"));
    EXPECT_EQ(theLevel().served, 1);
}

TEST(DimsumGift, CanBeOpenedAtEverySeatOverAFullCounter) {
    GameDataPlayerPrefs::setInt("LiushabaoTutorial", 0);
    GameDataPlayerPrefs::setInt("LiushabaoAmount", 6);
    // Every upgrade at its third step gives the fullest counter, where something else is most
    // likely to catch the tap meant for the gift.
    for (auto& item : StallTable::of("Dimsum").upgradeItem) item.level() = 3;
    for (int seat = 1; seat <= 3; ++seat) {
        Play play{"DimsumScene", Level{30}};
        arrivals().plan = DishPlan(1, SetupDish{{{"ChineseTea", {}}}, 1, 1});
        find<dimsum::TeaHouseArrivals>()->rareChance = 1;
        for (int taken = 1; taken < seat; ++taken) arrivals().seats().give(taken, *find("Stove"));
        std::string guest = "Guest " + std::to_string(seat);
        play.wait(14).tap("Teapot").wait(0.5f).tap("Teapot").wait(4).drag("Teapot glass", guest);
        play.drag("LiuShaBao", guest).wait(2).tap("Gift").wait(2);
        EXPECT_FALSE(find("Gift")) << guest;
    }
}
