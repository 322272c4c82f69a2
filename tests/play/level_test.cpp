/*
 * Plays whole levels, from the first guest's order to the result screen, and checks seats, coins,
 * patience, lessons, saved progress and what the buttons offer. LevelPlay opens level 2 and lets a
 * test replace the plan of guests before they come. serve then waits for a guest, makes a plate
 * and drags it over, and a tap on the coins both collects them and frees the seat. The tests of
 * level start and end open the levels they need themselves. Boosts, tutorials and save data are
 * reached through globals, so the order of setting them and opening a scene matters.
 */
#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/input/depth.h"
#include "engine/input/picking.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/button.h"
#include "engine/ui/touch.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/boosts/running_boosts.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/progress.h"
#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/plate.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/guests/money.h"
#include "stall/engine/level/level_result.h"
#include "stall/engine/level/stall_game_manager.h"
#include "tests/play/guests.h"

#include <gtest/gtest.h>

namespace {

// Only the name on the menu is given. The foods that belong to it are what the guest waits for,
// such as nasilemak and sambal for Nasi Lemak.
DishType dish(const std::string& name) { return {name, {}}; }

// A level whose guests order what the test needs: each wants all of its dishes.
struct LevelPlay : testing::Test {
    // Levels count from 1 here but from 0 in the table: Level{2} is level() 1 and row 1 of
    // levelScoring.
    Play play{"CookingScene", Level{2}};
    StallTable& table = StallTable::of("Kitchen");

    // The plan gets one equal entry for each guest, and atOnce limits how many may be there
    // together. It has to be set before the guests come.
    void plan(int guests, const std::vector<DishType>& order, float atOnce = 3) {
        arrivals().plan = DishPlan(guests, SetupDish{order, 0.5f, atOnce});
    }
    // On the first free tray, without asking whether the kitchen could cook it.
    Object& plate(const Foods& foods) {
        // Looks for the lowest number without a plate. One tray must be free, since the new plate
        // is dereferenced without a check.
        int number = 1;
        while (find("Plate " + std::to_string(number))) ++number;
        play.tap("Tray " + std::to_string(number));
        auto& made = *find("Plate " + std::to_string(number));
        made.get<Plate>()->add(foods);
        return made;
    }
    // Without a second argument the plate carries a complete Nasi Lemak. A refused plate stays on
    // its tray, so the next call sets out one with a higher number.
    void serve(int seat, const Foods& foods = {"nasilemak", "sambal"}) {
        play.waitUntil([=] { return isWaiting(seat); });
        play.drag(plate(foods).name(), "Guest " + std::to_string(seat));
    }
    void earn(float coins) { GUIManager::the().updatePlayerCurrentMoney(coins, false); }
};
}  // namespace

TEST_F(LevelPlay, AServedGuestPaysWithATipAndTheSeatIsFreeOnceTheCoinsAreTaken) {
    plan(1, {dish("Nasi Lemak")});
    serve(1, {"nasilemak"});
    EXPECT_TRUE(isWaiting(1)) << "the sambal was missing";
    play.wait(1);
    serve(1);
    EXPECT_FALSE(isWaiting(1));
    // The rice alone was refused and stands as Plate 1, so the full dish came as Plate 2, which
    // must leave with the guest.
    EXPECT_FALSE(find("Plate 2"));
    play.wait(1);
    EXPECT_EQ(OtherData::moneyCollect(), 0);
    EXPECT_TRUE(find<Seats>()->isTaken(1));
    // The second tap must not pay again: 7 for the dish and 4 as a tip are counted once. Until the
    // coins are taken, nothing is earned and the seat stays blocked.
    play.tap("Money 1").tap("Money 1").wait(1);
    EXPECT_EQ(OtherData::moneyCollect(), 7 + 4);
    EXPECT_FALSE(find<Seats>()->isTaken(1));
}

// Else one wears the other's arms, or the dish of who leaves.
TEST_F(LevelPlay, GuestsWhoPassEachOtherAreDrawnWhole) {
    // Collects the depths of the visible sprites that belong to one guest's figure, sorted so that
    // front() and back() are the two ends of its range. A guest without a visible sprite would
    // leave the list empty, which the comparison below can't take.
    auto depthsOf = [](Guest* guest) {
        std::vector<Depth> depths;
        for (auto* sprite : World::the().all<Sprite>())
            if (sprite->visible && sprite->object().getAbove<Figure>() == guest->figure.get())
                depths.emplace_back(sprite->object());
        std::ranges::sort(depths, std::less{});
        return depths;
    };
    plan(9, {dish("Nasi Lemak")});
    // Short patience makes guests leave soon, so that they cross the path of those who are still
    // coming.
    theLevel().patience = 4;
    int meetings = 0;
    for (int moment = 0; moment < 150; ++moment) {
        auto guests = World::the().all<Guest>();
        for (auto* walker : guests)
            for (auto* other : guests) {
                if (walker == other || walker->isWaiting()) continue;
                auto its = depthsOf(walker), others = depthsOf(other);
                // One range has to end before the other begins. With depths 1, 2, 3 against 4, 5
                // the two are apart; with 1, 2, 4 against 3, 5 neither condition holds, and parts
                // of one guest would be drawn between parts of the other.
                bool isApart = its.back() < others.front() || others.back() < its.front();
                EXPECT_TRUE(isApart) << walker->object().name() << " and " << other->object().name();
                ++meetings;
            }
        play.wait(0.2f);
    }
    // 150 moments of 0.2 s cover 30 s. Without this count the test would also pass if no two
    // guests had ever been compared.
    EXPECT_GT(meetings, 20);
}

TEST_F(LevelPlay, OnePlateServesOneOfTwoEqualDishes) {
    plan(1, {dish("Nasi Lemak"), dish("Nasi Lemak")});
    play.waitUntil([] { return isWaiting(1); }).wait(12);
    float before = guest(1)->patienceLeft();
    serve(1);
    ASSERT_EQ(guest(1)->order().size(), 1u);
    // Serving one of two dishes gives about 10 s of patience back; the tolerance of 1 covers the
    // time that the serving takes.
    EXPECT_NEAR(guest(1)->patienceLeft(), before + 10, 1);
    serve(1);
    play.wait(1).tap("Money 1");
    // Each dish pays 7 and its own tip. The first is served after 12 s and brings 3, the second
    // comes soon after the regained patience and brings 4.
    EXPECT_EQ(OtherData::moneyCollect(), 7 + 3 + 7 + 4);
}

TEST_F(LevelPlay, ALostGuestsCoinsDontFreeTheSeatUnderTheNextOne) {
    plan(2, {dish("Nasi Lemak"), dish("Kopi O")}, 1);
    // One of the two dishes is served and the other never comes, so the guest is lost but leaves
    // coins for what it got.
    serve(1);
    play.waitUntil([] { return theLevel().lost == 1; }, 100);
    EXPECT_EQ(OtherData::moneyCollect(), 0);
    // The coins now lie as Money 0 instead of Money 1, so a tap on them pays without freeing seat
    // 1 under the guest who came next.
    ASSERT_TRUE(find("Money 0"));
    play.waitUntil([] { return isWaiting(1); });
    play.tap("Money 0").wait(1);
    EXPECT_EQ(OtherData::moneyCollect(), 7 + 4);
    EXPECT_TRUE(find<Seats>()->isTaken(1));
}

TEST_F(LevelPlay, WhenCoinsLieOnAllSeatsTheNextGuestWaitsOutside) {
    plan(4, {dish("Nasi Lemak")});
    for (int seat : {1, 2, 3}) serve(seat);
    // Three served guests have left coins on the three seats, and the fourth can't come in until
    // one of them is cleared.
    play.wait(10);
    EXPECT_EQ(arrivals().toCome(), 1);
    play.tap("Money 2").wait(5);
    EXPECT_EQ(arrivals().toCome(), 0);
    serve(2);
    play.wait(1);
    for (int seat : {1, 2, 3}) play.tap("Money " + std::to_string(seat));
    play.waitUntil(isOver, 10);
    EXPECT_TRUE(isOver());
}

TEST_F(LevelPlay, AGuestTakesTheFirstSeatThatIsFreeByThen) {
    plan(4, {dish("Nasi Lemak")});
    for (int seat : {1, 2}) serve(seat);
    play.waitUntil([] { return isWaiting(3); }).wait(5);
    // Seat 2 is cleared first, but seat 1 is free as well before the guest arrives. The seat is
    // chosen on arrival, and the lower number wins.
    play.tap("Money 2").tap("Money 1").wait(5);
    EXPECT_TRUE(isWaiting(1));
    EXPECT_FALSE(isWaiting(2));
}

TEST_F(LevelPlay, TimeOverWithCoinsOnAllSeatsStillEndsTheLevel) {
    plan(4, {dish("Nasi Lemak")});
    for (int seat : {1, 2, 3}) serve(seat);
    // Time runs out while the fourth guest is kept outside by the coins. Taking them must end the
    // level instead of letting that guest in.
    play.wait(theLevel().timeLimit);
    for (int seat : {1, 2, 3}) play.tap("Money " + std::to_string(seat));
    play.waitUntil(isOver, 10);
    EXPECT_TRUE(isOver());
}

TEST_F(LevelPlay, AnEmptyPlanIsLostAtOnce) {
    plan(0, {});
    play.waitUntil(isOver, 20);
    EXPECT_TRUE(isOver());
}

TEST_F(LevelPlay, AGuestWithoutAnOrderCanOnlyBeLost) {
    plan(1, {});
    // An empty plate matches an empty order, yet it must not count as a dish served; the guest
    // stays until its patience is gone.
    serve(1, {});
    EXPECT_TRUE(isWaiting(1));
    play.waitUntil(isOver, 100);
    EXPECT_EQ(theLevel().lost, 1);
    EXPECT_EQ(theLevel().served, 0);
}

TEST_F(LevelPlay, ACashEffectSendsCoinsFlyingButPaysNothing) {
    World::the().add("show").add<CashEffect>();
    play.wait(0.1f);
    // The coin hangs beside MoneyPoint, under the same parent, not under the object that carries
    // the effect. That object removes itself within the 2 s that follow.
    EXPECT_TRUE(find("MoneyPoint")->parent()->child("coin"));
    play.wait(2);
    EXPECT_FALSE(find("show"));
    EXPECT_EQ(OtherData::moneyCollect(), 0);
}

TEST_F(LevelPlay, PowerUpsMakeGuestsPatientAndGenerous) {
    RunningBoosts::doubleCustomerTimeBoost = RunningBoosts::doubleProfitBoost = RunningBoosts::tripleProfitBoost = true;
    plan(1, {dish("Nasi Lemak")});
    play.waitUntil([] { return isWaiting(1); }).wait(1);
    // The double time is compared within 2 s because the guest has already waited for one.
    EXPECT_NEAR(guest(1)->patienceLeft(), 2 * theLevel().patience, 2);
    RunningBoosts::infiniteCustomerTimeBoost = true;
    play.wait(300);
    serve(1);
    play.wait(1).tap("Money 1");
    // Double and triple profit multiply to 6 and cover the tip too: (7 + 4) * 6 = 66. The tip is
    // still the full 4 after 300 s because patience stood still.
    EXPECT_EQ(OtherData::moneyCollect(), (7 + 4) * 6);
}

TEST_F(LevelPlay, NeitherADessertNorABoostTakesPatienceAway) {
    // With "hand" as its dish, timun goes straight to the guest without a plate. A chance of 100
    // makes sure that the dessert is wanted.
    findNamed(table.foods.food, "timun")->dish = "hand";
    arrivals().dessert = {.food = "timun", .chance = 100, .latest = 0};
    // A served dish adds 50 s without a cap, so patience rises above its starting value. The
    // dessert and the boost are then tried on such a guest, since either could pull it back down
    // to the normal limit.
    arrivals().guests = {.patienceForDish = 50, .patienceIsCapped = false};
    plan(1, {dish("Nasi Lemak"), dish("Nasi Lemak")});
    serve(1);
    play.wait(0.5f);
    Seconds before = guest(1)->patienceLeft();
    ASSERT_GT(before, theLevel().patience);
    play.drag("Timun", "Guest 1").wait(0.1f);
    EXPECT_NEAR(guest(1)->patienceLeft(), before, 1);
    RunningBoosts::infiniteCustomerTimeBoost = true;
    play.wait(1);
    EXPECT_NEAR(guest(1)->patienceLeft(), before, 1);
}

TEST_F(LevelPlay, ADessertServedInTimeIsPaidWithTheRest) {
    findNamed(table.foods.food, "timun")->dish = "hand";
    arrivals().dessert = {.food = "timun", .chance = 100, .latest = 0};
    plan(2, {dish("Nasi Lemak")}, 1);
    // The dessert is handed over twice but pays its single coin once: 7 + 4 + 1 = 12.
    play.waitUntil([] { return isWaiting(1); }).wait(1).drag("Timun", "Guest 1").drag("Timun", "Guest 1");
    EXPECT_FALSE(find("rising number")) << "nothing is paid before the rest is served";
    serve(1);
    EXPECT_TRUE(find("rising number"));
    play.wait(1).tap("Money 1");
    EXPECT_EQ(OtherData::moneyCollect(), 7 + 4 + 1);
    // Coins still lay on seat 1 when this guest came, so it sits on seat 2. After 9 s the dessert
    // is no longer accepted, and only 7 + 4 are added to the 12.
    play.waitUntil([] { return isWaiting(2); }).wait(9).drag("Timun", "Guest 2");
    serve(2);
    play.wait(1).tap("Money 2");
    EXPECT_EQ(OtherData::moneyCollect(), 12 + 7 + 4) << "too late";
}

TEST_F(LevelPlay, TheDaysTasksHearOfAWinBeforeTheNextLevelIsChosen) {
    int chosen = -1;
    // The level is read inside the event, when it must still be 1. A value of -1 at the end would
    // mean that the event never came.
    progress::levelEnded.add([&](const LevelEnd&) { chosen = table.level(); });
    plan(1, {dish("Nasi Lemak")});
    earn(100);
    serve(1);
    play.wait(1).tap("Money 1").waitUntil(isOver, 10);
    EXPECT_EQ(chosen, 1);
    EXPECT_EQ(table.level(), 2);
}

TEST_F(LevelPlay, AWonLevelPaysAndOpensTheNextOne) {
    LevelEnd told;
    progress::levelEnded.add([&](const LevelEnd& end) { told = end; });
    auto& row = table.levelScoreData.levelScoring[1];
    plan(1, {dish("Nasi Lemak")});
    // The guest brings 7 + 4 = 11, so the level ends on exactly the score of the second star.
    earn(row.scoreStar2 - 11);
    serve(1);
    play.wait(1).tap("Money 1").waitUntil(isOver, 10);
    // Both times are rounded before they are subtracted. With a limit of 100 s and 40.6 s left,
    // 59.4 s used become 59, which leaves 41.
    int left = roundHalfEven(theLevel().timeLimit) - roundHalfEven(theLevel().timeLimit - theLevel().timeLeft());
    EXPECT_EQ(OtherData::totalMoney(), row.Money + row.scoreStar2 + left);
    // The high score leaves out the row's money and the bonus for time left, although both are
    // paid.
    EXPECT_EQ(row.playerHighScore(), row.scoreStar2);
    EXPECT_EQ(told.stars, 2);
    EXPECT_EQ(play.words("comment"),
              withValues(LocalizationManager::localize("Result_2"), {std::to_string(row.scoreStar3)}));
    EXPECT_EQ(SaveData::gameData().kitchenData.totalstar, 2);
    EXPECT_EQ(table.levelScoreData.levelScoring[2].unlock(), 1);

    float before = OtherData::totalMoney();
    play.wait(4);
    // A ray at the sum meets the dark layer and not the window of the offer, so the number is
    // dimmed but not covered.
    EXPECT_EQ(ui::raycast(picking::placeOf(*find("total")))->name(), "dark") << "the offer leaves the sum in sight";
    play.tap("Yes").wait(5);
    // Accepting adds half the score, with halves rounded to the even number: a score of 25 would
    // give 12.5 and so 12.
    EXPECT_EQ(OtherData::totalMoney(), before + roundHalfEven(row.scoreStar2 / 2.0));
    EXPECT_EQ(play.words("total/value"), toText(OtherData::totalMoney())) << "the result adds up to what was paid";
    EXPECT_TRUE(find("Replay")->get<Button>()->isInteractable()) << "though the dining room was not shown yet";
    play.tap("Continue").waitUntil([] { return !Loading::isLoading(); });
    EXPECT_EQ(World::the().scene(), "CookingScene");
    EXPECT_EQ(table.level(), 2);
}

TEST_F(LevelPlay, AWinnerWhoIsAskedForARatingMayGoAnywhere) {
    services().preferences.setString("NextPromptRateAppTime", "1");
    plan(0, {});
    // Nobody comes with an empty plan, so these coins alone reach the first star and make it a
    // win.
    earn(theLevel().row().scoreStar1);
    play.waitUntil(isOver, 20).wait(3);
    EXPECT_TRUE(GUIManager::the().rateAppPanel->isOn());
    EXPECT_TRUE(find("Replay")->get<Button>()->isInteractable()) << "though the dining room was not shown yet";
}

TEST_F(LevelPlay, AfterAVideoALostLevelGoesOnWithFiveMoreGuests) {
    plan(7, {dish("Nasi Lemak")}, 1);
    // One second is far too short for seven guests, so the level is lost. The limit is raised
    // before the offer is accepted, or the level would run out again at once.
    theLevel().timeLimit = 1;
    earn(5);
    play.waitUntil(isOver, 100);
    float paid = OtherData::totalMoney();
    // Even a lost level pays the row's money along with the 5 coins earned.
    EXPECT_EQ(paid, table.levelScoreData.levelScoring[1].Money + 5);
    theLevel().timeLimit = 500;
    play.wait(3).tap("Yes").wait(5);
    EXPECT_FALSE(isOver());
    EXPECT_EQ(arrivals().toCome(), 5);

    for (int i = 0; i < 5; ++i) {
        int seat = i % 2 + 1;  // coins still lie on the other one when the next guest comes
        serve(seat);
        play.wait(1).tap("Money " + std::to_string(seat));
    }
    play.waitUntil(isOver, 20);
    // Each of the five guests brings 7 + 4 = 11. The row's money and the first 5 coins were paid
    // at the first end and must not come again.
    EXPECT_EQ(OtherData::totalMoney(), paid + 5 * 11) << "only what came since";
    EXPECT_EQ(table.level(), 2);
}

TEST_F(LevelPlay, WhoLosesAgainIsNotAskedAgain) {
    plan(7, {dish("Nasi Lemak")}, 1);
    theLevel().timeLimit = 1;
    play.waitUntil(isOver, 100).wait(2);
    float paid = OtherData::totalMoney();
    EXPECT_GT(paid, 0) << "a bonus";
    play.tap("Yes").wait(5);
    EXPECT_FALSE(isOver());
    // Just 0.9 s after the second end Continue can already be pressed, as there is no offer left
    // to wait for.
    play.waitUntil(isOver, 100).wait(0.9f);
    EXPECT_EQ(OtherData::totalMoney(), paid) << "it comes once";
    EXPECT_TRUE(find("Continue")->get<Button>()->isInteractable());
    play.wait(3);
    EXPECT_FALSE(find("Yes"));
    play.tap("Replay").waitUntil([] { return !Loading::isLoading(); });
    EXPECT_EQ(table.level(), 1);
    EXPECT_EQ(SaveData::gameData().kitchenData.level, 0);
}

TEST(LevelStart, WaitsForTheScenesManagerWhereItIsToldTo) {
    Play play{"MainMenu"};
    std::vector<GameState> states;
    // The scene is built by hand so that the manager exists and is listened to before anything
    // else starts. startFromStallScene makes the level wait for it.
    World::the().replaceScene("CookingScene", [&] {
        auto& manager = World::the().add("manager").add<StallGameManager>();
        manager.startFromStallScene = true;
        manager.gameStateChangedEvent.add([&](GameState state) { states.push_back(state); });
        scenes::make("kitchen/counter");
        scenes::make("level-with-seats").add<PlannedArrivals>();
    });
    play.wait(1);
    arrivals().plan.clear();
    EXPECT_EQ(states, std::vector{GameState::Ready});
    play.waitUntil([] { return find("Goal") != nullptr; }, 5);
    EXPECT_TRUE(find("Goal"));
    play.wait(20);
    // The plan is empty, which would end a level without such a manager.
    EXPECT_FALSE(isOver()) << "such a level doesn't end by itself";
    StallGameManager::the()->setGameState(GameState::Started);
    EXPECT_EQ(states, (std::vector{GameState::Ready, GameState::Started})) << "only changes are told";
    // The object is gone only after a moment of play, hence the short wait before asking whether a
    // manager still leads.
    find("manager")->destroy();
    play.wait(0.1f);
    EXPECT_FALSE(StallGameManager::leadsTheScene());
}

TEST(LevelEnd, AfterTheFirstLevelAWinnerCanOnlyGoOnToTheShop) {
    Play play{"CookingScene", Level{1}};
    arrivals().plan.clear();
    GUIManager::the().updatePlayerCurrentMoney(1000, false);
    // With no video loaded there is no offer on the result screen that could hold the buttons
    // back. The 1000 coins make it a win without guests.
    play.phone.adNetwork.outcome = LocalAdNetwork::Outcome::NoneLoaded;
    play.waitUntil(isOver, 20).wait(2);
    for (auto& button : find<LevelResult>()->buttons)
        EXPECT_EQ(button->isInteractable(), button->object().name() == "Continue");
    play.tap("Continue").waitUntil([] { return !Loading::isLoading(); });
    EXPECT_EQ(World::the().scene(), "UpgradeKitchen");
}

TEST(LevelEnd, TheLastLevelCanBeReplayed) {
    Play play{"CookingScene", Level{30}};
    SaveData::gameData().keyValueTable["FirstTimeInterior"] = 1;
    arrivals().plan.clear();
    GUIManager::the().updatePlayerCurrentMoney(1000, false);
    play.phone.adNetwork.outcome = LocalAdNetwork::Outcome::NoneLoaded;
    play.waitUntil(isOver, 20).wait(2).tap("Replay").waitUntil([] { return !Loading::isLoading(); });
    // Level 30 has the index 29, and winning it can't raise that any further.
    EXPECT_EQ(StallTable::of("Kitchen").level(), 29);
}

TEST(LevelEnd, NothingBurnsWhileNobodyCanTakeIt) {
    Play play{"CookingScene", Level{6}};
    arrivals().plan.clear();
    play.wait(5).tap("RotiPrata").waitUntil(isOver, 20);
    auto& pan = *find("Pan")->get<Cooker>();
    // The roti must still be in the pan after the level has ended, or the waiting below would
    // prove nothing.
    ASSERT_TRUE(isOver() && !pan.isEmpty());
    play.wait(30);
    EXPECT_NE(pan.readiness(), Readiness::spoilt);
    // The level needs a guest to go on with. Once it runs again the same pan, still referred to
    // from above, burns in the 30 s in which it didn't before.
    arrivals().plan = {SetupDish{{dish("Nasi Lemak")}, 0.5f, 1}};
    theLevel().secondChance();
    play.wait(30);
    EXPECT_EQ(pan.readiness(), Readiness::spoilt);
}

TEST(LevelStart, TheFirstGuestOrdersWhatATutorialTeaches) {
    // The index 4 stands for level 5. It is set before the scene opens because Play is given no
    // level here.
    StallTable::of("Kitchen").setLevel(4);
    Play play{"CookingScene"};
    play.waitUntil([] { return guest(1) != nullptr; }, 20);
    ASSERT_TRUE(guest(1));
    ASSERT_EQ(guest(1)->order().size(), 1u);
    EXPECT_EQ(guest(1)->order()[0].foods, (std::vector<std::string>{"rotiprata", "dalca"}));
    play.wait(100);
    // Patience is compared exactly: after 100 s not even a fraction may be gone.
    EXPECT_EQ(guest(1)->patienceLeft(), theLevel().patience) << "nobody is in a hurry during a lesson";
}

// What the lesson shows bright can be touched before Next, or after it.
static void followTheFirstLesson(bool waitsForItsTurn) {
    Play play{"CookingScene"};
    play.waitUntil([] { return isWaiting(1); }, 20);
    auto next = [&] { play.wait(3).tap("Next"); };
    // Either presses Next before each step or just waits a second and acts at once. The cast to
    // void gives both branches the same type, since wait returns a value that can be chained.
    auto listen = [&] { waitsForItsTurn ? next() : void(play.wait(1)); };
    next();
    listen();
    play.tap("Tray 1");
    listen();
    play.drag("NasiLemak", "Plate 1");
    listen();
    play.drag("Sambal", "Plate 1");
    listen();
    play.drag("Plate 1", "Guest 1");
    play.wait(2);
    listen();
    play.tap("Money 1");
    // The first and the last Next are pressed in both ways; only those between can be skipped.
    next();
    EXPECT_FALSE(TutorialCore::tutorial);
    play.waitUntil([] { return isWaiting(1); }, 20);
    EXPECT_TRUE(isWaiting(1));
}

// Whoever left it half-way and then plays another level has nobody who would give the touches back.
TEST(LevelStart, WithoutItsTutorialALevelFollowsItsPlan) {
    Play play{"CookingScene", Level{7}};
    GameDataPlayerPrefs::deleteKey("DraggingTutorial");
    arrivals().plan = {SetupDish{{dish("Nasi Lemak"), dish("Kopi O")}, 0.5f, 1}};
    play.waitUntil([] { return isWaiting(1); }, 20);
    ASSERT_TRUE(isWaiting(1));
    play.tap("Tray 1").drag("NasiLemak", "Plate 1").drag("Sambal", "Plate 1").drag("Plate 1", "Guest 1");
    // With the first dish served, kopi is all that remains, which shows that touches work and the
    // guest ordered from the plan.
    EXPECT_EQ(guest(1)->order().at(0).foods, Foods{"kopi"});
    EXPECT_FALSE(GameDataPlayerPrefs::hasKey("DraggingTutorial"));
}

TEST(LevelStart, TheFirstLessonLeadsToTheCoinsAndTheLevelGoesOn) { followTheFirstLesson(true); }
TEST(LevelStart, WhoKnowsWhatToDoNeedNotWaitForTheLesson) { followTheFirstLesson(false); }

TEST(LevelStart, AMissedLessonIsTaughtWhereverItsItemsAreHandedOut) {
    struct Case {
        std::string scene;
        int level;
        std::vector<std::string> missed;
        std::string taught;
    };
    for (auto& [scene, number, missed, taught] : std::vector<Case>{
             {"GrillScene", 21, {"soyaCincau", "wrap", "lemang"}, "wrap"},
             {"GrillScene", 30, {"soyaCincau"}, "soyaCincau"},
             {"GrillScene", 8, {"lemang"}, ""},
             {"SarawakScene", 26, {"umai", "midinDish", "kompia"}, "kompia"},  // it catches up on the oldest
             {"SarawakScene", 23, {"friedOysterPancake"}, ""},
         }) {
        Play play{scene, Level{number}};
        for (auto& name : missed) Tutorial::find(name)->setDone(false);
        // Play has already opened the scene once. It is opened again so that the level starts with
        // the lessons marked as missed.
        scenes::open(scene);
        play.wait(0.1f);
        // No lesson is written as an empty name, so the cases in which nothing is taught compare
        // like the others.
        EXPECT_EQ(theLevel().lesson ? theLevel().lesson->lesson : "", taught) << scene << " " << number;
    }
}
