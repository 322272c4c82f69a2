/*
 * Checks the burger stall from the pan to its shops, its place on the map and the events it
 * reports. The first fixture drags baskets to pans, plates and bin, and compares the foods a plate
 * took with the drawings that lie on it. The second puts a guest plan of its own into a running
 * level, to look at seats, patience and tips. The other tests build their own Play and change the
 * save, the preferences or the stall table, which all of them share, so it matters whether a value
 * is written before or after a scene is opened.
 */
#include "tests/play/counter.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/save_data.h"
#include "stall/engine/guests/arrivals.h"
#include "tests/play/guests.h"

using Prefs = GameDataPlayerPrefs;

namespace {
// A burger without extras. serve() puts these four on a plate in one go, which matches an order of
// a Burger with an empty list of sides.
const Foods plainBurger{"bunburger", "patty", "lettuce", "tomatosos"};

StallTable& table() { return StallTable::of("Burger"); }
// The name must be in the table, as the result is used unchecked. Although the reference is const,
// level() and unlock() can be assigned through it and change the stall itself.
const UpgradeItem& item(const std::string& name) { return *findNamed(table().upgradeItem, name); }

// The drawings that lie on a thing, from the bottom.
std::string piecesOf(const Object& thing) {
    // A multimap sorts by drawing order and keeps pieces with an equal order in the sequence they
    // were added, so none of them is lost.
    std::multimap<int, std::string> pieces;
    // Pieces that are gone may still be among the children and are skipped. The size of the
    // literal counts its closing zero, so 7 characters are cut: "burger-layer-patty" becomes
    // "layer-patty".
    for (auto& piece : thing.children())
        if (auto* sprite = piece->get<Sprite>(); sprite && sprite->drawing.starts_with("burger-") && !piece->isGone())
            pieces.emplace(sprite->order, sprite->drawing.substr(std::size("burger")));
    std::string all;
    for (auto& [order, drawing] : pieces) all += (all.empty() ? "" : " ") + drawing;
    return all;
}
}  // namespace

struct Burger : Counter {
    Burger() : Counter("BurgerScene") {}
    // Long enough for a pan to be done and well short of burning, which the tests reach by waiting
    // 8 seconds more.
    static constexpr Seconds cooked = 5.5f;

    // From these baskets onto the first plate, through the first pan if they need it.
    void stack(const Foods& baskets) {
        // The plate has to become Plate 1, so a caller that stacks twice must clear the first
        // plate away in between.
        play.tap("PlateCounter").wait(0.5f);
        for (auto& basket : baskets) {
            // The pan sorts the baskets: it refuses what is not fried and stays empty, and the
            // food then goes straight to the plate. This only works if the pan is empty at the
            // start of each round.
            drop(basket, "FryPan1");
            if (inside("FryPan1").empty()) {
                drop(basket, "Plate 1");
                continue;
            }
            play.wait(cooked);
            drop("FryPan1", "Plate 1");
            // Food that the plate refused is still in the pan and would block the next basket.
            // Throwing it away adds to the money lost.
            if (!inside("FryPan1").empty()) drop("FryPan1", "trash bin");
        }
    }
};

TEST_F(Burger, APlateBecomesOneDish) {
    // Baskets on the left, what the plate took on the right. The first food that belongs to one
    // dish shuts out the others: after Sosej the patty, egg and burger bun are refused and only
    // BunSosej fits, while after Egg it is the other way round and only the patty is taken.
    const std::vector<std::pair<Foods, Foods>> cases{
        {{"TomatoSos", "Lettuce", "Lettuce", "BunBurger", "TomatoSos"}, {"lettuce", "bunburger", "tomatosos"}},
        {{"BunBurger", "BunBurger", "BunSosej", "Sosej", "Wantan", "Egg"}, {"bunburger", "egg"}},
        {{"Sosej", "Patty", "Egg", "BunBurger", "BunSosej"}, {"sosej", "bunsosej"}},
        {{"Egg", "BunSosej", "Sosej", "Patty"}, {"egg", "patty"}},
        {{"Wantan", "Wantan", "Onion", "Patty", "BunSosej"}, {"wantan"}},
        {{"Cucumber", "Wantan"}, {"cucumber"}},
    };
    for (auto& [baskets, taken] : cases) {
        stack(baskets);
        EXPECT_EQ(dish("Plate 1"), taken) << listed(baskets);
        // Frees the first place, so that the next round gets a Plate 1 again.
        drop("Plate 1", "trash bin");
    }
}

TEST_F(Burger, IsStackedInOneOrderAndClosedInTheHand) {
    stack({"Tomato", "Lettuce", "Patty", "BunBurger"});
    play.hold("Plate 1").moveTo("Tray 3").wait(0.2f);
    // Listed from the bottom. Tomato was stacked first but lies on top, so the order comes from
    // the kind of food. The crown lies beneath everything as long as the burger is open.
    EXPECT_EQ(piecesOf(*find("Plate 1")), "crown heel layer-patty layer-lettuce layer-tomato") << "it lacks sauce";
    play.release().wait(0.5f);
    drop("TomatoSos", "Plate 1");
    play.hold("Plate 1").moveTo("Tray 3").wait(0.2f);
    // With the sauce it is complete, and in the hand the crown moves to the top. Back on the
    // counter it is open again.
    EXPECT_EQ(piecesOf(*find("Plate 1")), "heel layer-patty layer-lettuce layer-tomato layer-sauce crown");
    play.release().wait(0.5f);
    EXPECT_TRUE(piecesOf(*find("Plate 1")).starts_with("crown"));
}

TEST_F(Burger, FoodsLieAsTheyCameUntilThereIsABun) {
    stack({"Onion", "Lettuce", "Patty"});
    EXPECT_EQ(piecesOf(*find("Plate 1")), "layer-onion layer-lettuce layer-patty");
}

TEST_F(Burger, TheFireGoesOutUnderBurntFood) {
    // Looks the pan up anew on each call, so it tells the state at that moment.
    auto shows = [](const char* part) { return find("FryPan1")->child(part)->isOn(); };
    EXPECT_FALSE(shows("bubbles"));
    drop("Egg", "FryPan1");
    play.wait(cooked);
    EXPECT_TRUE(shows("flame") && shows("bubbles"));
    play.wait(8);
    EXPECT_FALSE(shows("flame"));
}

TEST_F(Burger, TheBinStaysShutInATutorial) {
    for (bool teaches : {true, false}) {
        // The flag is static. The loop ends with false, so it leaves no tutorial switched on for
        // the tests that follow.
        TutorialCore::tutorial = teaches;
        play.hold("trash bin").wait(0.2f);
        EXPECT_EQ(drawing("trash bin"), teaches ? "burger-bin" : "burger-bin-open");
        play.release();
    }
}

TEST_F(Burger, VegetablesChangeTheirLookInARoll) {
    stack({"Onion", "Tomato", "BunSosej"});
    // The same vegetables have drawings of their own in a roll. The tomato lies behind the front
    // of the roll and the onion before it, though the onion came first.
    EXPECT_EQ(piecesOf(*find("Plate 1")), "roll dog-tomato roll-front dog-onion");
}

TEST_F(Burger, OnlyWhatWasFriedReachesAPlateOrCostsInTheBin) {
    play.tap("PlateCounter").wait(0.5f);
    // The pan comes last on purpose: plate and bin must both refuse the raw patty from the basket
    // before the pan takes it.
    for (auto* place : {"Plate 1", "trash bin", "FryPan1"}) drop("Patty", place);
    drop("FryPan1", "FryPan2");
    EXPECT_EQ(inside("FryPan2"), Foods{});
    EXPECT_EQ(lost, 0);
    play.wait(cooked + 8);
    drop("FryPan1", "Plate 1");
    EXPECT_EQ(dish("Plate 1"), Foods{});
    drop("FryPan1", "trash bin");
    EXPECT_EQ(lost, price("Patty"));
}

TEST_F(Burger, APauseSendsThePattyBackWithItsClock) {
    drop("Patty", "FryPan1");
    // The twenty seconds in the hand must not count, for the patty would be burnt by then. After
    // the release 0.5 and 2 seconds are added to the first 3, which makes the 5.5 of a finished
    // one.
    play.wait(3).hold("FryPan1").moveTo("Tray 1").wait(20);
    GUIManager::pause(true);
    play.wait(0.5f).release();
    GUIManager::pause(false);
    play.wait(0.5f);
    EXPECT_EQ(state("FryPan1"), Readiness::working);
    play.wait(2);
    EXPECT_EQ(state("FryPan1"), Readiness::ready);
}

TEST_F(Burger, APanDarkensUnderDoneFoodUntilThatBurnsOrIsTaken) {
    auto isDark = [](const char* pan) { return find(pan)->child("scorch")->isOn(); };
    drop("Patty", "FryPan1");
    drop("Egg", "FryPan2");
    // At 5 seconds the pan is still clean, at 7.5 both are dark. The bin clears the second one,
    // and at 13.5 the first patty is burnt, which ends the darkening too.
    play.wait(cooked - 0.5f);
    EXPECT_FALSE(isDark("FryPan1"));
    play.wait(2.5f);
    EXPECT_TRUE(isDark("FryPan1") && isDark("FryPan2"));
    drop("FryPan2", "trash bin");
    EXPECT_FALSE(isDark("FryPan2"));
    play.wait(6);
    EXPECT_FALSE(isDark("FryPan1"));
}

struct BurgerLevel : testing::Test {
    Play play{"BurgerScene", Level{11}};

    // Replaces the plan of the running level, so each guest orders just what is given here. It
    // returns once a guest waits, and the tests rely on that when they reach for Guest 1.
    void plan(int guests, const std::vector<DishType>& order) {
        find<PlannedArrivals>()->plan = DishPlan(guests, SetupDish{order, 0.5f, 1});
        play.waitUntil(waiting);
    }
    // Fills the plate without baskets or pans, so that serving takes hardly any patience. The
    // plate must come out as Plate 1, so the previous one has to be gone from its place.
    void serve() {
        play.tap("PlateCounter").wait(0.4f);
        find("Plate 1")->get<Serving>()->add(plainBurger);
        play.drag("Plate 1", "Guest 1");
    }
};

TEST_F(BurgerLevel, AnOrderShowsEvenASingleExtra) {
    plan(1, {{"Burger", {"Egg"}}});
    EXPECT_EQ(piecesOf(*guest(1)->order().at(0).icon->child(0)),
              "heel layer-patty layer-lettuce layer-egg layer-sauce crown mark-egg mark-lettuce");
}

TEST_F(BurgerLevel, OldCoinsDoNotFreeTheSeatOfTheNextGuest) {
    plan(2, {{"Burger", {}}});
    serve();
    // The first second lets the served guest go, else the wait could end with the old one still
    // there.
    play.wait(1).waitUntil(waiting, 15);
    // Without a second guest the checks on coins and seat would say nothing, so the test stops
    // here.
    ASSERT_TRUE(waiting()) << "the seat was free though the coins lay there";
    play.tap("Money 0").wait(1);
    EXPECT_GT(OtherData::moneyCollect(), 0);
    EXPECT_TRUE(find<Seats>()->isTaken(1));
}

TEST_F(BurgerLevel, PatienceBeyondTheFullStillEarnsTheBestTip) {
    plan(1, {{"Burger", {}}, {"Burger", {}}});
    // Two burgers are ordered, so the guest stays after the first and its patience can be read
    // again. That serving must lift it more than 10 above what the level grants.
    Seconds before = guest(1)->patienceLeft();
    play.wait(2);
    EXPECT_NEAR(guest(1)->patienceLeft(), before - 2, 0.1);
    serve();
    EXPECT_GT(guest(1)->patienceLeft(), RunningLevel::the()->patience + 10);
    serve();
    EXPECT_EQ(RunningLevel::the()->tips, 8);
}

TEST(BurgerDessert, IsNotSoldWhileAGoalIsShown) {
    Play play{"BurgerScene", Level{16}};
    // Tries to buy and reports whether the panel opened. It closes the panel again without paying,
    // so it can be asked repeatedly.
    auto isSold = [&] {
        play.tap("OndeOnde").wait(0.5f);
        bool isOpen = find("Refill");
        if (isOpen) play.tap("Cancel");
        return isOpen;
    };
    // One second of play lets the level run out soon and brings up the offer of a second chance,
    // which is waited for below.
    RunningLevel::the()->timeLimit = 1;
    EXPECT_FALSE(isSold());
    play.waitUntil(waiting);
    EXPECT_TRUE(isSold());
    play.waitUntil([] { return find("Yes"); }, 120).wait(1).tap("Yes");
    play.waitUntil([] { return !find("Continue"); });
    EXPECT_FALSE(isSold()) << "the goal of the second chance";
    play.wait(8);
    EXPECT_TRUE(isSold());
}

TEST(BurgerTutorial, OndeOndeBeginsWithAnEmptyTray) {
    Play play{"BurgerScene", Level{15}};
    // Without this key the lesson counts as not begun, so the saved stock of 6 must not be shown.
    // The scene is opened again because both values are written after Play has opened it once.
    Prefs::deleteKey("OndeTutorial");
    Prefs::setInt("OndeOndeAmountBurger", 6);
    scenes::open("BurgerScene");
    // Taps through whatever lines are up, five at most, so a lesson that never ends fails the test
    // instead of hanging it.
    auto listen = [&] {
        for (int i = 0; i < 5 && find("Next"); ++i) play.tap("Next").wait(1);
    };
    play.waitUntil(waiting).wait(1);
    EXPECT_TRUE(find("OndeOnde")->child("buy")->isActive());
    listen();
    play.tap("OndeOnde").wait(1).tap("Refill").wait(1).drag("OndeOnde", "Guest 1").wait(1);
    listen();
    EXPECT_EQ(Prefs::getInt("OndeTutorial", 0), 4);
    // The refill brought six, and one went to the guest.
    EXPECT_EQ(Prefs::getInt("OndeOndeAmountBurger", 0), 5);
}

TEST(BurgerShop, SellsMorePansAndASecondDispenser) {
    // A reference into the live save: coins and gems set further down count for the next tap in
    // the shop.
    auto& saved = SaveData::gameData();
    saved.totalMoney = 599;
    saved.gems = 5;
    Play play{"UpgradeBurger"};
    play.tap("Equipment").wait(0.5f);
    EXPECT_FALSE(find("WaterDispenser2")->get<Button>()->isInteractable()) << "not before the first one";
    play.tap("FryPan3").tap("No thanks").wait(0.1f);
    EXPECT_FALSE(find("for sale"));
    play.tap("FryPan3").tap("BuyForCoins").wait(1);
    EXPECT_FALSE(item("FryPan3").unlock()) << "one coin too few";
    GUIManager::the().closePanel();
    // Four gems are one too few and bring up the gem panel instead of the pan. Five are just
    // enough and leave none.
    saved.gems = 4;
    play.wait(1).tap("BuyForGems").wait(1);
    EXPECT_TRUE(GUIManager::the().areyouSureGems->isOn());
    GUIManager::the().closePanel();
    saved.gems = 5;
    play.wait(1).tap("BuyForGems").wait(1);
    EXPECT_EQ(saved.gems, 0);
    // Paying with gems unlocks the pan but leaves it at level 0. The next purchase, with coins, is
    // its first step and makes only this pan a second faster.
    EXPECT_EQ(item("FryPan3").level(), 0);
    EXPECT_EQ(table().save().unlockItem, 10);
    EXPECT_FALSE(find("for sale"));

    play.tap("FryPan3").tap("BuyForCoins").wait(1);
    EXPECT_EQ(table().time({"FryPan3"}), table().time({"FryPan"}) - 1) << "each pan has its own time";
    // The second dispenser needs the first. The first is unlocked by hand, and the tab is left and
    // opened again before the second is tapped.
    item("WaterDispenser1").unlock() = true;
    saved.totalMoney = 800;
    play.tap("Food").tap("Equipment").wait(0.5f).tap("WaterDispenser2").tap("BuyForCoins").wait(1);
    EXPECT_EQ(saved.totalMoney, 0);

    Play level{"BurgerScene", Level{11}};
    EXPECT_TRUE(find("FryPan3") && find("WaterDispenser2"));
    EXPECT_FALSE(find("FryPan4"));
}

TEST(BurgerRoom, OnlyTheLastStepOfAThingGivesPatience) {
    Play play{"UpgradeInteriorBurger"};
    auto& fan = *findNamed(table().upgradeInteriorItem, "Fan");
    fan.level() = 2;
    // Level 2 counts the benefit at index 1 alone, not the sum of both steps.
    EXPECT_EQ(table().morePatience(), fan.upgradeStat[1].benefit);
}

TEST(BurgerOnTheMap, IsAnnouncedOnce) {
    Prefs::setString("NewStallRelease", "NewNasiLemak");  // else the second visit announces that stall
    Prefs::setInt("FirstTimePlaying", 1);
    SaveData::gameData().kitchenData.totalstar = 1;
    Play play{"MainMenu"};
    auto visit = [&] {
        Loading::loadingGUI("MainMenu");
        play.waitUntil([] { return !Loading::isLoading(); }).wait(1);
        // Must be read before the loop, which taps the lines away.
        bool talks = find("Next");
        for (int taps = 0; taps < 20 && find("Next"); ++taps) play.tap("Next").wait(0.2f);
        return talks;
    };
    EXPECT_TRUE(visit());
    EXPECT_FALSE(visit());
}

TEST(BurgerChoices, AllSevenReachTheAttributionService) {
    // The order matters: the list is compared as a whole with what was sent, so the actions below
    // follow the same sequence.
    const Foods choices{"KitchenUpgradeUsingGems",     "InteriorInstantUpgrade", "BuyDessert",
                        "DeclineWatchAdsAddCustomers", "WatchAdsAddCustomers",   "DeclineWatchAdsAddEarning",
                        "WatchAdsAddEarning"};
    SaveData::gameData().gems = 50;
    SaveData::gameData().totalMoney = 500;
    Play play{"BurgerScene", Level{16}};
    // Each event gets its own name as its token, so what is sent can be compared with the list
    // directly.
    for (auto& choice : choices) play.phone.settings["EventToken_Burger_" + choice] = choice;
    // Sets the level before each scene is opened and hands Play back, so that the taps can be
    // chained.
    auto open = [&](const char* scene) -> Play& {
        table().setLevel(15);
        scenes::open(scene);
        return play.wait(0.5f);
    };
    open("UpgradeBurger").tap("BuyForGems");
    open("UpgradeInteriorBurger").tap("Fan").wait(0.5f).tap("buy").wait(1).tap("instant");
    open("BurgerScene").waitUntil(waiting).tap("OndeOnde").wait(1).tap("Refill");
    // Without coins the offer adds guests, with 1000 it adds earnings. Each is first declined and
    // then taken, which gives the last four events in their order.
    for (float coins : {0, 1000})
        for (auto* answer : {"No", "Yes"}) {
            open("BurgerScene");
            RunningLevel::the()->timeLimit = 1;
            GUIManager::the().updatePlayerCurrentMoney(coins, false);
            play.waitUntil([] { return find("Yes"); }, 120).wait(1).tap(answer).wait(5);
        }

    Foods sent;
    // The phone collects events for several services in one list, so the others are left out.
    for (auto& event : play.phone.analytics.sent)
        if (event.service == AnalyticsEvent::Service::Attribution) sent.push_back(event.name);
    EXPECT_EQ(sent, choices);
}
