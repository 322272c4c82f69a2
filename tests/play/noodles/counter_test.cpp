/*
 * Tests the Noodles stall: what bowls, pots and dispensers accept and cost, which orders are
 * served, how its lessons start and end, and how its shop and the map treat it. The fixture gives
 * a running counter, while the other tests open a level, a shop or the map themselves. Stock,
 * lessons and upgrades are written first and the scene is opened again afterwards, because the
 * counter takes them up when it is opened. Two lesson tests let the robot player act turn by turn
 * instead of naming each tap.
 */
#include "tests/play/counter.h"
#include "devtools/robot/player.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/guests/money.h"
#include "stall/engine/shops/item_button.h"
#include "stall/noodles/counter.h"
#include "tables/stalls.h"

using Prefs = GameDataPlayerPrefs;

namespace {
// How long a pot is left alone until its soup is done. The prawn pot counts from its second
// ingredient.
constexpr Seconds cooked = 9;
StallTable& table() { return StallTable::of("Noodles"); }
UpgradeItem& item(const std::string& name) { return *findNamed(table().upgradeItem, name); }

// The guest must have come to wait, since an order cannot be handed to one who is still arriving.
// The reference points into the scene and lasts no longer than that guest.
const Guest& waitForGuest(Play& play) {
    play.waitUntil([] { return find("Guest 1") && find("Guest 1")->get<Guest>()->isWaiting(); });
    return *find("Guest 1")->get<Guest>();
}

// Guests come one by one, and want only this.
void plan(const std::vector<DishType>& orders) {
    auto* arrivals = find<PlannedArrivals>();
    // Takes away the chance of a dessert, so that no wish outside the plan gets in the way.
    arrivals->dessert.chance = 0;
    arrivals->plan.clear();
    for (auto& order : orders) arrivals->plan.push_back({{order}, 0.5f, 1});
}
}  // namespace

struct Noodles : Counter {
    Noodles() : Counter("NoodlesScene") {}
};

TEST_F(Noodles, ABowlTakesOneSoupOneNoodleAndEachToppingOnce) {
    play.tap("BowlCounter").tap("CurryPot").tap("SotoPot").wait(1);
    drop("CurryPot", "Bowl 1");
    EXPECT_EQ(dish("Bowl 1"), Foods{}) << "it is raw";
    play.wait(6);
    // Of seven drops three stay: the second soup, the second noodle, the repeated fish cake and
    // the prawn are turned away. The order matters, as the first soup and the first noodle keep
    // the place.
    for (auto* thing : {"FishCake", "CurryPot", "SotoPot", "Mee", "KoayTeow", "FishCake", "Prawn"})
        drop(thing, "Bowl 1");
    EXPECT_EQ(dish("Bowl 1"), (Foods{"fishcake", "currysoup", "mee"}));
    // The curry was poured out, so its pot must be started again, while the refused soto is still
    // there to serve.
    EXPECT_EQ(state("CurryPot"), Readiness::needsTap);
    EXPECT_EQ(state("SotoPot"), Readiness::ready) << "its ladle went back";
    EXPECT_EQ(lost, 0);
}

TEST_F(Noodles, ThePrawnPotNeedsTwoThingsAndGivesTwo) {
    const std::string bowl = "Bowl 1";
    // Both orders of filling are tried, as either ingredient may come first.
    for (bool isStockFirst : {true, false}) {
        auto fill = [&](bool stock) { stock ? play.tap("PrawnPot") : play.drag("Prawn", "PrawnPot"); };
        play.tap("BowlCounter");
        fill(isStockFirst);
        // Far longer than the cooking time, so a clock that had started with one ingredient would
        // have run out by now.
        play.wait(30);
        drop("Mee", "PrawnPot");
        fill(!isStockFirst);
        EXPECT_EQ(state("PrawnPot"), Readiness::working) << "its clock starts only now";
        // A pot that is working must refuse a further prawn, or the result below would change.
        drop("Prawn", "PrawnPot");
        play.wait(cooked);
        play.hold("PrawnPot");
        // A Ref turns false when its object is gone, which is how the check below sees that the
        // ladle vanished after pouring.
        Ref<Object> ladle = find("prawnsoup");
        ASSERT_TRUE(ladle);
        play.moveTo(bowl).release().wait(0.5f);
        EXPECT_EQ(dish(bowl), (Foods{"prawnsoup", "prawn"}));
        EXPECT_EQ(worth(bowl), price("PrawnSoup") + price("Prawn"));
        EXPECT_FALSE(ladle);
        // Clears the bowl, so that the second round starts with an empty place.
        drop(bowl, "trash bin");
    }
}

TEST_F(Noodles, StockAloneStandsColdUnderAnEmptyClock) {
    auto part = [](const char* name) { return find("PrawnPot")->child(name); };
    play.tap("PrawnPot").wait(2);
    // One ingredient lights no flame, but the timer already shows at its empty picture. The prawn
    // then changes both at once.
    EXPECT_FALSE(part("flame")->isOn());
    EXPECT_TRUE(part("timer")->isOn());
    EXPECT_EQ(part("timer")->get<Sprite>()->drawing, "timer-0");
    drop("Prawn", "PrawnPot");
    EXPECT_TRUE(part("flame")->isOn());
    EXPECT_EQ(part("timer")->get<Sprite>()->drawing, "timer-1");
}

TEST_F(Noodles, ALadleShowsItsSoupAndCostsOnlyThatInTheBin) {
    // Seconds on the fire and the look they must give: 1 is too short, the cooking time is right
    // and 20 is too long.
    for (auto [time, look] : {std::pair{1.f, "raw"}, {cooked, "done"}, {20.f, "burnt"}}) {
        lost = 0;
        play.tap("PrawnPot").drag("Prawn", "PrawnPot").wait(time).hold("PrawnPot");
        EXPECT_EQ(drawing("prawnsoup"), std::string("noodles-ladle-prawn-") + look);
        play.moveTo("trash bin").release().wait(0.5f);
        // The prawn in the pot is not charged, whatever state the soup is in.
        EXPECT_EQ(lost, price("PrawnSoup")) << look;
    }
}

TEST_F(Noodles, AKuihComesBackFromTheBin) {
    Prefs::setInt("KuihRempahAmountNoodles", 3);
    scenes::open("NoodlesScene");
    play.wait(5);
    drop("Kuih Rempah Udang", "trash bin");
    // The tray still shows 3, so the kuih went back and was not used up, and nothing was lost.
    EXPECT_EQ(drawing("Kuih Rempah Udang"), "noodles-kuih-tray-3");
    EXPECT_EQ(lost, 0);
}

TEST_F(Noodles, EachDispenserBringsTheNextAndHasItsOwnTime) {
    int unlocked = table().save().unlockItem;
    // Two steps are what bring the next dispenser. The scene is opened again because the counter
    // that is already built would not show it.
    auto improveTwice = [&](const char* name) {
        for (int step = 0; step < 2; ++step) table().improve(item(name));
        scenes::open("NoodlesScene");
        play.wait(5);
    };
    EXPECT_FALSE(find("KopiDispenser2"));
    improveTwice("KopiDispenser1");
    ASSERT_TRUE(find("KopiDispenser2"));
    EXPECT_FALSE(find("KopiDispenser3"));
    EXPECT_EQ(drawing("KopiDispenser2"), "noodles-dispenser");

    // The second dispenser gets its second tap before the first does and so starts earlier. The
    // first, improved twice, must still be ready sooner.
    play.tap("KopiDispenser1").tap("KopiDispenser2").tap("KopiDispenser2").tap("KopiDispenser1");
    play.waitUntil([] { return state("KopiDispenser1") == Readiness::ready; });
    EXPECT_EQ(state("KopiDispenser2"), Readiness::working) << "it began first, but is slower";

    improveTwice("KopiDispenser2");
    EXPECT_TRUE(find("KopiDispenser3"));
    // The two dispensers that were brought along count as unlocked items.
    EXPECT_EQ(table().save().unlockItem, unlocked + 2);
}

TEST(NoodlesShop, ACoffeePotCanBeImprovedAsSoonAsItIsEarned) {
    SaveData::gameData().totalMoney = 10000;
    SaveData::gameData().playerLevel = 50;
    // Just the first pot is earned. The second becomes available through the two steps bought
    // below, and its button must stay disabled before each of them.
    item("KopiDispenser1").unlock() = true;
    Play play{"UpgradeNoodles"};
    play.wait(1).tap("Equipment").wait(1).tap("KopiDispenser1");
    for (int step = 0; step < 2; ++step) {
        EXPECT_FALSE(find("KopiDispenser2")->get<Button>()->isInteractable());
        play.tap("BuyForCoins").wait(1);
    }
    play.tap("KopiDispenser2").tap("BuyForCoins").wait(1);
    EXPECT_EQ(item("KopiDispenser2").level(), 1);
}

TEST(NoodlesLevel, OnlyTheExactBowlIsServed) {
    const std::vector<std::string> sides{"Prawn", "Mee", "Taugeh", "FishCake"};
    const Foods foods{"prawnsoup", "prawn", "mee", "taugeh", "fishcake"};
    // With 3 ordered, the guest wants PrawnSoup with Prawn and Mee and is offered the first 2, 3
    // and 4 foods. Only 3 may be served. The range begins at an empty bowl, for 1 ordered, and is
    // capped at the 5 foods there are.
    for (int ordered = 1; ordered <= 5; ++ordered)
        for (int given = ordered - 1; given <= std::min(ordered + 1, 5); ++given) {
            Play play{"NoodlesScene", Level{30}};
            plan({{"PrawnSoup", {sides.begin(), sides.begin() + ordered - 1}}});
            waitForGuest(play);
            play.tap("BowlCounter").wait(0.5f);
            // The foods are put straight into the bowl, so that no cooking time or refusal at the
            // counter can affect the result.
            find("Bowl 1")->get<Serving>()->add({foods.begin(), foods.begin() + given});
            play.drag("Bowl 1", "Guest 1").wait(0.5f);
            // A served bowl leaves the counter, so its absence stands for success.
            EXPECT_EQ(!find("Bowl 1"), given == ordered) << given << " for " << ordered;
        }
}

TEST(NoodlesLevel, AnOrderShowsItsNoodlesSignAndOldCoinsFreeNoSeat) {
    Play play{"NoodlesScene", Level{30}};
    // Coffee has no noodles and shows no sign. The soto order after it must show one.
    plan({{"Coffee", {}}, {"SotoSoup", {"KuewTeow"}}});
    waitForGuest(play);
    EXPECT_FALSE(find("mark"));
    play.tap("KopiDispenser1").tap("KopiDispenser1").wait(4).drag("KopiDispenser1", "Guest 1");
    waitForGuest(play);
    EXPECT_EQ(Counter::drawing("mark"), "noodles-mark-koayteow");
    // These coins are from the first guest, and the next one already sits in the same seat. Taking
    // them must not free it.
    play.tap("Money 0").wait(2);
    EXPECT_FALSE(find<Money>());
    EXPECT_TRUE(find<Seats>()->isTaken(1));
}

TEST(NoodlesTutorial, TheKuihLessonEmptiesTheTray) {
    Play play{"NoodlesScene", Level{10}};
    // Six pieces are in stock, yet the lesson must start with an empty tray, which the buy sign
    // shows.
    Prefs::setInt("KuihRempahAmountNoodles", 6);
    Tutorial::find("kuihrempah")->setDone(false);
    scenes::open("NoodlesScene");
    play.wait(0.1f);
    EXPECT_TRUE(find("Kuih Rempah Udang")->child("buy")->isOn());
}

TEST(NoodlesTutorial, AMissedCoffeeLessonEndsInALaterLevel) {
    Play play{"NoodlesScene", Level{9}};
    Tutorial::find("kopi")->setDone(false);
    scenes::open("NoodlesScene");
    play.wait(0.1f);
    ASSERT_TRUE(TutorialCore::tutorial);
    // The robot gets at most 200 turns of half a second, so a lesson that cannot be finished ends
    // the loop and fails the check. It may have nothing to do in a turn.
    auto player = playerOf(stallOf(ShopName::Noodles));
    for (int turn = 0; turn < 200 && TutorialCore::tutorial; ++turn, play.wait(0.5f))
        if (auto act = player->next(0.5f)) perform(play, *act);
    EXPECT_FALSE(TutorialCore::tutorial);
    EXPECT_EQ(Prefs::getInt("KopiTutorial", 0), 4);
}

TEST(NoodlesTutorial, ABrokenOffFirstLessonComesBackUntilThereIsANewSoup) {
    // Of the six cases just two start the lesson: not yet done, in level 2 or 3. In level 4 it
    // stays away even when it was not finished.
    for (int level : {2, 3, 4})
        for (bool isDone : {false, true}) {
            Play play{"NoodlesScene", Level{level}};
            Tutorial::find("currysoup")->setDone(isDone);
            scenes::open("NoodlesScene");
            play.wait(0.1f);
            EXPECT_EQ(TutorialCore::tutorial, !isDone && level < 4) << level;
        }
}

TEST(NoodlesTutorial, ItsKuihServesTheOrderThoughTheGuestWishesForAnother) {
    Play play{"NoodlesScene", Level{10}};
    Tutorial::find("kuihrempah")->setDone(false);
    scenes::open("NoodlesScene");
    auto& wish = find<PlannedArrivals>()->dessert;
    // Both chances are set high and the wish lasts long, so that it stands beside the lesson's
    // order.
    wish.chance = wish.showChance = 100;
    wish.time = 100;
    play.wait(0.1f);
    auto player = playerOf(stallOf(ShopName::Noodles));
    bool wishes = false;
    for (int turn = 0; turn < 200 && !Tutorial::find("kuihrempah")->isDone(); ++turn, play.wait(0.5f)) {
        // Remembered once seen, since the wish may be gone by the last turn.
        wishes = wishes || find("dessert");
        if (auto act = player->next(0.5f)) perform(play, *act);
    }
    EXPECT_TRUE(wishes);
    EXPECT_EQ(RunningLevel::the()->served, 1);
}

TEST(NoodlesShop, AFurtherCoffeePotTellsWhatBringsIt) {
    Play play{"UpgradeNoodles"};
    play.tap("Equipment").wait(0.5f);
    auto lockOf = [](const char* name) { return find(name)->get<ItemButton>()->lock->getBelow<Text>()->words; };
    // A pot earned by playing names the level. One that follows another pot names the steps needed
    // on that pot.
    EXPECT_EQ(lockOf("KopiDispenser1"), "Level 7");
    EXPECT_EQ(lockOf("KopiDispenser3"), "Upgrade kopi pot 2 twice");
}

TEST(NoodlesShop, OpensOnMeeWhereItStands) {
    Play play{"UpgradeNoodles"};
    Foods listed;
    for (auto& entry : find("goods")->children()) listed.push_back(entry->name());
    // Cuts the list to its first seven entries, so further goods do not matter here.
    listed.resize(7);
    EXPECT_EQ(listed, (Foods{"Mee hoon", "CurrySoup", "FishCake", "Taugeh", "KoayTeow", "Mee", "Prawn"}));
    // The picture with "-on" marks the chosen item, so Mee is chosen while Taugeh beside it is
    // not.
    EXPECT_EQ(Counter::drawing("Mee"), Counter::drawing("Taugeh") + "-on");
}

TEST(NoodlesPantry, KnowsOwnedItemsByAPartOfTheirName) {
    Play play{"NoodlesScene", Level{4}};
    // Asks with a piece of a name, for one item owned at this level and one that is not.
    EXPECT_TRUE(noodles::NoodlesPantry::checkUnlock("Soto"));
    EXPECT_FALSE(noodles::NoodlesPantry::checkUnlock("Prawn"));
}

TEST(NoodlesOnTheMap, ItsBoardCountsWhatTheFirstLevelBrings) {
    Play play{"NoodlesScene"};
    play.wait(0.1f);
    // Opening the scene once is enough for the save to count these items.
    EXPECT_EQ(table().save().unlockItem, 7);
}

TEST(NoodlesOnTheMap, GemsOpenItAndItsListOpensALevelWithoutBoosts) {
    auto& data = SaveData::gameData();
    data.isGrillLock = false;
    // All Grill levels are recorded with a single star each, which meets the condition for
    // Noodles. The 12 gems are its exact price.
    data.grillData.level = 30;
    for (int level = 1; level <= 30; ++level) data.grillData.getLevelScoreRecord(level, 1, 1);
    data.gems = 12;
    Play play{"MainMenu"};
    // Returns whether the scene was reached, so that a wait that gave up is reported at the line
    // that asked for it.
    auto arriveIn = [&](const char* scene) {
        play.waitUntil([&] { return World::the().scene() == scene && !Loading::isLoading(); }).wait(1);
        return World::the().scene() == scene;
    };
    play.tap("Noodles").wait(1).tap("Open").wait(1).tap("Play");
    ASSERT_TRUE(arriveIn("NoodlesLevelSelect"));
    EXPECT_EQ(OtherData::gems(), 0);
    // No further tap follows: without boosts to choose, the level starts directly from the list.
    play.tap("Level 1");
    EXPECT_TRUE(arriveIn("NoodlesScene"));
}
