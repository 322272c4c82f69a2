/*
 * Plays the skewer stall of LokLokScene: first its cookers, plates, sauces and spare objects, then
 * guests and a tutorial. LokLok uses the shared counter helpers for what a player cooks.
 * LokLokGuests puts foods straight onto a plate, since there only the order, the coins and the end
 * of the level matter. A guest has taken a plate when that plate is gone; a refused one goes back
 * to its tray.
 */
#include "devtools/robot/player.h"
#include "engine/core/log.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/plate.h"
#include "stall/engine/guests/arrivals.h"
#include "tests/play/counter.h"
#include "tests/play/guests.h"

struct LokLok : Counter {
    LokLok() : Counter("LokLokScene") {}
};

TEST_F(LokLok, TheCookerDecidesWhatASkewerBecomesAndEachCostsTheSame) {
    play.tap("PlateCounter");
    for (auto* cooker : {"Steamer 1", "Wok", "Griller"}) play.drag("Chicken", cooker);
    play.wait(7).drag("PeanutSauce tub", "Plate 1");
    for (auto* cooker : {"Steamer 1", "Wok", "Griller"}) play.drag(cooker, "Plate 1");
    EXPECT_EQ(dish("Plate 1"), (Foods{"PeanutSauce", "ChickenBoiled", "ChickenFried", "ChickenGrilled"}));
    // A skewer is named after its cooker on the plate, but its worth is found under the raw name:
    // one sauce and three times the price of Chicken.
    EXPECT_EQ(worth("Plate 1"), price("PeanutSauce") + 3 * price("Chicken"));
}

TEST_F(LokLok, APlateTakesOneSauceAndThreeCookedSkewersEqualOnesToo) {
    play.tap("PlateCounter").wait(0.5f).drag("Squid", "Plate 1").wait(0.5f);
    play.drag("ChiliSauce tub", "Plate 1").drag("BlackSauce tub", "Plate 1");
    for (auto* cooker : {"Steamer 1", "Steamer 2", "Wok", "Griller"}) play.drag("Squid", cooker);
    // This drag comes while the squid is still raw, so it goes back into the wok and cooks on. The
    // same skewer is accepted after the 7 s.
    play.drag("Wok", "Plate 1").wait(7);
    EXPECT_EQ(dish("Plate 1"), Foods{"ChiliSauce"}) << "nothing raw";
    for (auto* cooker : {"Steamer 1", "Steamer 2", "Wok", "Griller"}) play.drag(cooker, "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), (Foods{"ChiliSauce", "SquidBoiled", "SquidBoiled", "SquidFried"}));
    EXPECT_EQ(state("Griller"), Readiness::ready) << "the fourth has gone back";
}

TEST_F(LokLok, ACookerTakesOneRawSkewerAndABurntOneIsForTheBin) {
    // Cabbage is refused because the wok is taken, and the cooked sausage is refused by the
    // griller because it is no longer raw.
    play.tap("PlateCounter").drag("Sausage", "Wok").drag("Cabbage", "Wok").wait(6).drag("Wok", "Griller").wait(0.5f);
    EXPECT_EQ(inside("Wok"), Foods{"sausage"});
    EXPECT_EQ(inside("Griller"), Foods{});
    play.wait(8).drag("Wok", "Plate 1").wait(0.5f);
    EXPECT_EQ(state("Wok"), Readiness::spoilt);
    play.drag("Wok", "trash bin").wait(0.5f);
    EXPECT_EQ(inside("Wok"), Foods{});
    // At this stall a burnt skewer in the bin costs nothing.
    EXPECT_EQ(lost, 0);
}

TEST_F(LokLok, ABetterStoveLetsFoodWaitLongerAndTheBurnBarIsFullWhenItBurns) {
    findNamed(StallTable::here().upgradeItem, "Stove")->level() = 1;
    Object& bar = *find("Wok")->child("burn bar");
    play.drag("Squid", "Wok").wait(4);
    EXPECT_FALSE(bar.isOn());
    play.waitUntil([] { return state("Wok") == Readiness::ready; }).wait(9);
    EXPECT_TRUE(bar.isOn());
    // After 9 s the bar is filled to 0.9, so food lasts 10 s with this stove. Another 1.1 s pass
    // that point, and the bar disappears as the food spoils.
    EXPECT_NEAR(bar.child("filling")->get<Sprite>()->amount, 0.9, 0.02);
    play.wait(1.1f);
    EXPECT_EQ(state("Wok"), Readiness::spoilt);
    EXPECT_FALSE(bar.isOn());
}

TEST_F(LokLok, APlateThatNobodyTakesGoesBackWithItsFood) {
    play.tap("PlateCounter").wait(0.5f).drag("ChiliSauce tub", "Plate 1");
    // None of these places accepts a plate: a cooker, a food supply and the rack. The second of
    // waiting lets it get back to exactly where its tray is.
    for (auto* place : {"Steamer 1", "Fishball", "rack"}) {
        play.drag("Plate 1", place).wait(1);
        EXPECT_EQ(dish("Plate 1"), Foods{"ChiliSauce"}) << place;
        EXPECT_EQ(find("Plate 1")->worldPosition(), find("Tray 1")->worldPosition()) << place;
    }
}

TEST_F(LokLok, TheSpareTeapotPoursAndTheSpareStockKeepsAnOldSavesDesserts) {
    GameDataPlayerPrefs::setInt("Chickenutorial", 0);
    // The old entries are written before the spare objects are made, because their start is what
    // takes them over. The keys must be spelled just as they are stored.
    GameDataPlayerPrefs::setInt("ChickenAmountChickenLokLok", 4);
    scenes::make("loklok/spare");
    play.wait(0.1f).tap("Teapot").tap("Teapot").wait(3.5f);
    // Still pouring after 3.5 s and ready after 5 s: the spare teapot takes a time between the
    // two.
    EXPECT_EQ(state("Teapot"), Readiness::working);
    play.wait(1.5f);
    EXPECT_EQ(state("Teapot"), Readiness::ready);
    EXPECT_EQ(find<DessertTray>()->left(), 4);
    // The old entry is removed once its 4 desserts are taken over, so they can't be counted again.
    EXPECT_FALSE(GameDataPlayerPrefs::hasKey("ChickenAmountChickenLokLok"));
}

TEST_F(LokLok, TheSpareStockSellsNothing) {
    scenes::make("loklok/spare");
    play.wait(0.1f).tap("Dessert").wait(1);
    EXPECT_TRUE(find("Dessert")->child("buy")->isActive());
    EXPECT_FALSE(find("Refill"));
    // The fallback is -1, so a 0 proves that the entry was written.
    EXPECT_EQ(GameDataPlayerPrefs::getInt("Chickenutorial", -1), 0);
}

namespace {

// Guests come one by one, and all want the same.
struct LokLokGuests : testing::Test {
    void open(int guests, const std::vector<DishType>& order) {
        arrivals().plan = DishPlan(guests, SetupDish{order, 4, 1});
        play.waitUntil(waiting);
    }
    // An earlier plate is thrown away first, so that the new one is Plate 1 again. Foods are added
    // one at a time, as a player would, and skip the cookers.
    Plate& plateOf(const Foods& foods) {
        if (find("Plate 1")) play.drag("Plate 1", "trash bin").wait(0.5f);
        play.tap("PlateCounter").wait(0.3f);
        auto& plate = *find("Plate 1")->get<Plate>();
        for (auto& food : foods) plate.add({food});
        return plate;
    }
    bool serve(const Foods& foods) {
        plateOf(foods);
        play.drag("Plate 1", "Guest 1").wait(0.5f);
        // The plate vanishes only when the guest takes it, so its absence is the answer.
        return !find("Plate 1");
    }

    Play play{"LokLokScene", Level{20}};
    // No sauce is named, just one skewer.
    const DishType fishball{"", {"FishballBoiled"}};
};
}  // namespace

TEST_F(LokLokGuests, CountTheirSkewersButTakeThemInAnyOrder) {
    open(1, {{"BlackSauce", {"SausageFried", "SausageFried", "SquidBoiled"}}});
    // The kinds are right and so is the number of skewers, but one sausage is replaced by a second
    // squid. The next two plates lack a sausage and the sauce.
    EXPECT_FALSE(serve({"BlackSauce", "SausageFried", "SquidBoiled", "SquidBoiled"}));
    EXPECT_FALSE(serve({"BlackSauce", "SausageFried", "SquidBoiled"}));
    EXPECT_FALSE(serve({"SausageFried", "SausageFried", "SquidBoiled"}));
    EXPECT_TRUE(serve({"SausageFried", "SquidBoiled", "SausageFried", "BlackSauce"}));
}

TEST_F(LokLokGuests, TickTheOrderThatWasServed) {
    open(1, {fishball, {"CheeseSauce", {}}, {"", {"SquidGrilled"}}});
    ASSERT_TRUE(serve({"SquidGrilled"}));
    std::vector<bool> ticked;
    for (auto& icon : find("order bubble")->children())
        if (icon->name() == "order") ticked.push_back(icon->child("tick") != nullptr);
    // The third dish was served first, so the tick has to sit on its icon and not on the first
    // one.
    EXPECT_EQ(ticked, (std::vector{false, false, true}));
}

TEST_F(LokLokGuests, TakeNothingOnTheirWayOutAndTheirCoinsAreSweptUpOnce) {
    open(1, {fishball, fishball});
    float before = OtherData::totalMoney();
    serve({"FishballBoiled"});
    // The plate is prepared while the guest still waits for its second fishball, so that it can be
    // offered the moment the guest turns to leave.
    Plate& plate = plateOf({"FishballBoiled"});
    play.waitUntil([] { return !waiting(); });
    EXPECT_FALSE(find("Leaving guest")->get<Guest>()->take(plate));
    int ends = 0;
    theLevel().endEvent.add([&] { ++ends; });
    play.wait(15);
    EXPECT_EQ(ends, 1);
    // Nobody taps the coins here; they are collected when the level ends, once, as 5 for the
    // skewer and 4 as a tip.
    EXPECT_EQ(OtherData::totalMoney(), before + 5 + 4);
}

TEST_F(LokLokGuests, TheLastOneIsSeenOffBeforeTheLevelEnds) {
    open(1, {fishball});
    // The level ends about a second after the last guest is out of sight: not yet at 0.8 s, but by
    // 1.2 s.
    play.waitUntil([] { return !waiting(); }).waitUntil([] { return !find("Leaving guest"); }).wait(0.8f);
    EXPECT_FALSE(isOver());
    play.wait(0.4f);
    EXPECT_TRUE(isOver());
}

TEST_F(LokLokGuests, TheOneWhoCameLastSaysHowManyMayBeThere) {
    // The first guest allows two, so the second comes in. That one allows only one, which keeps
    // the third outside, and the third's own limit of three doesn't count before it has come.
    arrivals().plan = {{{fishball}, 1, 2}, {{fishball}, 1, 1}, {{fishball}, 1, 3}};
    play.waitUntil(waiting).wait(15);
    EXPECT_TRUE(find("Guest 2"));
    EXPECT_FALSE(find("Guest 3"));
}

TEST_F(LokLokGuests, TheLevelEndsWhenTimeRunsOutBetweenTwo) {
    open(3, {fishball});
    serve({"FishballBoiled"});
    play.tap("Money 1");
    // Puts the end one second ahead, while the first guest is gone and two more are still planned.
    theLevel().timeLimit = theLevel().timeUsed() + 1;
    play.waitUntil(isOver, 10);
    EXPECT_TRUE(isOver());
    EXPECT_EQ(theLevel().served, 1);
    EXPECT_EQ(arrivals().toCome(), 0) << "the HUD waits for nobody who won't come";
}

TEST_F(LokLokGuests, LeaveOutTheWordsOfAPlanThatNameNoFood) {
    std::vector<std::string> said;
    onReport([&](const std::string& line) { said.push_back(line); });
    // "squidfried" is written differently from SquidFried, and Gravy is no sauce of this stall.
    // Both are dropped, so the orders shrink to ChiliSauce with SquidBoiled and to SquidFried
    // alone.
    open(1, {{"ChiliSauce", {"squidfried", "SquidBoiled"}}, {"Gravy", {"SquidFried"}}});
    // The listener refers to a local list and has to be removed before the test returns.
    onReport({});
    EXPECT_TRUE(has(said, "this stall has no side dish \"squidfried\""));
    EXPECT_TRUE(serve({"ChiliSauce", "SquidBoiled"}));
    ASSERT_TRUE(waiting());
    EXPECT_FALSE(serve({"ChiliSauce", "SquidFried"}));
    EXPECT_TRUE(serve({"SquidFried"}));
}

TEST(LokLokTutorial, SendsAPlateHomeThatGoesAnywhereButToTheGuest) {
    Play play{"LokLokScene", Level{5}};
    Tutorial::removeAllTutorialKey("loklok");
    // The scene is opened again because the tutorial's entries were removed only after Play had
    // opened it.
    scenes::open("LokLokScene");
    auto player = playerOf(stallHere());
    auto isToBeServed = [] { return TutorialCore::turn && TutorialCore::turn->to == "Guest"; };
    // A robot plays the lesson up to the step that leads to the guest. It gets at most 200 tries,
    // half a second apart, and a try without an act just lets time pass.
    for (int tries = 0; tries < 200 && !isToBeServed(); ++tries, play.wait(0.5f))
        if (auto act = player->next(0.5f)) perform(play, *act);
    ASSERT_TRUE(isToBeServed());
    play.waitUntil([] { return TutorialCore::canTouch; }).hold("Plate 1").moveTo("trash bin");
    // The plate must really have left its tray, or finding it there afterwards would show nothing.
    ASSERT_NE(find("Plate 1")->worldPosition(), find("Tray 1")->worldPosition());
    play.release().wait(1);
    EXPECT_EQ(Counter::dish("Plate 1"), (Foods{"ChickenFried", "ChiliSauce"}));
    EXPECT_EQ(find("Plate 1")->worldPosition(), find("Tray 1")->worldPosition());
    EXPECT_TRUE(isToBeServed());
}
