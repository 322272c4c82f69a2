/*
 * Plays the dimsum stall from its counter to its shops, result and map. Tests on the Dimsum
 * fixture cook at a counter without guests, while the others open a scene of their own after
 * setting the save data, prefs or item levels it starts from. Then they tap, drag and let game
 * time pass with wait, since cooking, pouring and changes of scene take seconds, and compare what
 * lies on the counter, what is shown and what was saved.
 */
#include "tests/play/counter.h"
#include "foundation/date_time.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/save_data.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"

using Prefs = GameDataPlayerPrefs;

// level() can be assigned and counts the steps bought, from 0. Pictures of utensils count from 1,
// so level 3 of the teapot shows dimsum-tea-4.
static const UpgradeItem& item(const char* name) { return *findNamed(StallTable::of("Dimsum").upgradeItem, name); }

struct Dimsum : Counter {
    Dimsum() : Counter("DimsumScene") {}
};

TEST_F(Dimsum, APlateTakesOneMainAndOnlyTheSidesOfWhatLiesThere) {
    // Things are dragged in this order, and onPlate lists what was accepted, in the order it was
    // laid. In the first case the empty plate refuses the sauce, takes cheeCheongFun, refuses
    // chili, takes sweet sauce and onion, and refuses the wok's second main.
    struct {
        std::vector<const char*> dragged;
        Foods onPlate;
    } cases[] = {
        {{"SweetSauce", "Steamer 1", "ChiliSauce", "SweetSauce", "FriedOnion", "Wok"},
         {"cheeCheongFun", "sweetSauce", "friedOnion"}},
        {{"Steamer 1", "FriedOnion", "SweetSauce", "FriedOnion"}, {"cheeCheongFun", "friedOnion", "sweetSauce"}},
        {{"Wok", "Taugeh", "Mayo", "ChiliSauce"}, {"springRoll", "mayo"}},
        {{"Taugeh", "Taugeh"}, {"taugeh"}},
    };
    RunningBoosts::superBurnerBoost = true;
    for (auto& one : cases) {
        play.tap("CheeCheongFun").tap("SpringRoll").tap("PlateCounter").wait(7);
        for (auto* thing : one.dragged) play.drag(thing, "Plate 1").wait(0.5f);
        EXPECT_EQ(dish("Plate 1"), one.onPlate);
        // Clears the counter, so that the next case finds its new plate under the name Plate 1
        // again.
        play.drag("Plate 1", "trash bin").wait(0.5f);
    }
    EXPECT_EQ(lost, 0) << "the bin costs nothing here";
}

TEST_F(Dimsum, SproutsFryWithTheRadishCakeAndPutOffItsBurning) {
    play.tap("SpringRoll").wait(1).drag("Taugeh", "Wok").wait(0.5f);
    EXPECT_EQ(inside("Wok"), Foods{"springRoll"});
    play.drag("Wok", "trash bin").tap("RadishCake").wait(12).drag("Taugeh", "Wok");
    EXPECT_EQ(state("Wok"), Readiness::ready) << "a cake that is done stays so";
    play.wait(1).drag("Taugeh", "Wok").wait(4);
    EXPECT_EQ(state("Wok"), Readiness::ready) << "without sprouts it would be burnt by now";

    // The wok now holds cake and sprouts. Plate 1 has sprouts already and refuses both together,
    // so the wok stays full and can still go to Plate 2.
    play.tap("PlateCounter").tap("PlateCounter").drag("Taugeh", "Plate 1").drag("Wok", "Plate 1").wait(0.5f);
    EXPECT_EQ(dish("Plate 1"), Foods{"taugeh"}) << "no sprouts twice";
    play.drag("Wok", "Plate 2").drag("ChiliSauce", "Plate 2").wait(0.5f);
    EXPECT_EQ(dish("Plate 2"), (Foods{"radishCake", "taugeh", "chiliSauce"}));
    EXPECT_EQ(worth("Plate 2"), 11 + 3 + 2);

    play.tap("PlateCounter").tap("RadishCake").wait(7);
    for (auto* thing : {"Wok", "ChiliSauce", "Taugeh", "Taugeh"}) play.drag(thing, "Plate 3").wait(0.5f);
    EXPECT_EQ(dish("Plate 3"), (Foods{"radishCake", "chiliSauce", "taugeh"})) << "the plate takes them too";
}

TEST_F(Dimsum, ABetterStoveLetsFoodWaitLonger) {
    item("Stove").level() = 1;
    play.tap("SiewMai").wait(14.5f);
    EXPECT_EQ(state("Steamer 1"), Readiness::ready);
    // Ready at 5 s and spoilt at 5 + 8 + 2 = 15 s, so at 14.5 s the bar stands at 9.5 / 10 = 0.95.
    EXPECT_NEAR(find("Steamer 1")->child("burn bar/filling")->get<Sprite>()->amount, 0.95f, 0.04f);
    play.wait(1);
    EXPECT_EQ(state("Steamer 1"), Readiness::spoilt) << "5 s to steam, 8 s, and 2 s by the stove";
}

TEST_F(Dimsum, AnEmptyCupCanBeCarriedOffEvenFromUnderTheTea) {
    play.tap("Teapot").wait(0.5f).drag("Teapot glass", "Wok").wait(1);
    EXPECT_EQ(state("Teapot"), Readiness::needsTap) << "only a tap on the pot pours";
    play.tap("Teapot").wait(1).drag("Teapot glass", "trash bin").wait(4);
    EXPECT_FALSE(find("Teapot glass"));
    play.tap("Teapot").wait(5);
    // An empty cup, not "no dish": the first tap sets a cup down and it takes a second one to
    // pour, however long the wait.
    EXPECT_EQ(dish("Teapot glass"), Foods{});
}

TEST_F(Dimsum, TeaTakesItsTimeAndThePotComesBackToItsPlace) {
    Vec2 foot = find("Teapot")->worldPosition();
    // The first tap brings the cup, the second pours. Plain tea takes between 3 and 5 s, so the
    // better pot below is measured at 3 s, where this one is still working.
    play.tap("Teapot").wait(0.5f).tap("Teapot").wait(3);
    EXPECT_EQ(state("Teapot"), Readiness::working);
    play.wait(2);
    EXPECT_EQ(dish("Teapot glass"), Foods{"chineseTea"});
    EXPECT_EQ(find("Teapot")->worldPosition(), foot);

    item("Teapot").level() = 3;
    play.drag("Teapot glass", "trash bin").wait(0.5f).tap("Teapot").wait(0.5f).tap("Teapot").wait(3);
    EXPECT_EQ(state("Teapot"), Readiness::ready) << "a better pot pours faster";
    EXPECT_EQ(drawing("chineseTea"), "dimsum-tea-4");
}

TEST(DimsumOrders, AnUnknownSideIsSkippedAndTheNextOneCounts) {
    EXPECT_EQ(StallTable::of("Dimsum").foodsOf("SiewMai", {"Ketchup", "ChiliSauce"}), (Foods{"siewMai", "chiliSauce"}));
    EXPECT_EQ(StallTable::of("Indian").foodsOf("Dosai", {"Ketchup", "Dhal"}), (Foods{"dosai", "dhal"}));
}

TEST(DimsumSteamers, OnlyThoseThatWereBoughtCook) {
    // One step bought means two steamers, so the third order below finds no room.
    item("SteamerAmount").level() = 1;
    Play play{"DimsumScene", Level{4}};
    play.wait(8).tap("SiewMai").tap("BBQBun").tap("SiewMai").wait(1);
    EXPECT_EQ(Counter::inside("Steamer 1"), Foods{"siewMai"});
    EXPECT_EQ(Counter::inside("Steamer 2"), Foods{"bbqBun"});
    EXPECT_FALSE(find("Steamer 3"));
}

TEST(DimsumDesserts, AnOldStockIsMovedAndAPromisedRefillIsFree) {
    Prefs::setInt("LiushabaoAmountLiushabao", 0);
    Prefs::setInt("LiushabaoAmount", 4);
    Prefs::setInt("LiushabaoTutorial", 1);
    Play play{"DimsumScene", Level{10}};
    // Read after the scene has opened and before the refill, so that the comparison shows what the
    // refill itself took.
    int gems = OtherData::gems();
    EXPECT_FALSE(Prefs::hasKey("LiushabaoAmountLiushabao"));
    play.wait(8).tap("LiuShaBao").wait(1).tap("Refill").wait(1);
    EXPECT_EQ(OtherData::gems(), gems);
    EXPECT_EQ(Prefs::getInt("LiushabaoTutorial", 0), 3);
    play.drag("LiuShaBao", "trash bin").wait(1);
    EXPECT_EQ(Prefs::getInt("LiushabaoAmount", 0), 6) << "only a guest takes one from the stock";
}

TEST(DimsumTutorial, APlateDroppedOnTheWrongThingComesBack) {
    Play play{"DimsumScene"};
    play.waitUntil([] { return find("Next") != nullptr; });
    // Taps Next whenever it is there until the tutorial waits for this thing, for at most 40
    // rounds of half a second. It doesn't fail when the turn never comes; the steps after it do.
    auto turnAt = [&](const char* thing) -> Play& {
        for (int i = 0; i < 40 && !(TutorialCore::turn && TutorialCore::turn->touch[0] == thing); ++i)
            (find("Next") ? play.tap("Next") : play).wait(0.5f);
        return play.wait(0.5f);
    };
    turnAt("PlateCounter").tap("PlateCounter");
    turnAt("SiewMai").tap("SiewMai").wait(1).tap("PlateCounter").drag("Steamer 1", "trash bin");
    EXPECT_FALSE(find("Plate 2")) << "nothing can be touched while the tutorial waits for the steamer";
    // Without a better stove siewMai spoils 8 s after it is done. Here it waits 20 s and must
    // still be fit for the plate.
    turnAt("Steamer").wait(20).drag("Steamer 1", "Plate 1");
    turnAt("Plate").drag("Plate 1", "trash bin").wait(1);
    EXPECT_EQ(Counter::dish("Plate 1"), Foods{"siewMai"});
    play.drag("Plate 1", "Guest 1").wait(1);
    EXPECT_TRUE(find("Money 1"));
}

TEST(DimsumResult, LeadsToTheShopAfterTheFirstLevelAndStaysAtTheLastOne) {
    struct {
        int level;
        const char* scene;
        // The number of the level that runs afterwards, or 0 when none does, as in the shop. A
        // lost level 2 leads to 2 again, a won one to 3, and 30 stays 30.
        int next;
        bool isWon = true;
    } cases[] = {{1, "UpgradeDimsum", 0}, {2, "DimsumScene", 2, false}, {2, "DimsumScene", 3}, {30, "DimsumScene", 30}};
    Tutorial::completeAllTutorial("dimsum");
    for (auto& one : cases) {
        Play play{"DimsumScene", Level{one.level}};
        play.phone.adNetwork.outcome = LocalAdNetwork::Outcome::NoneLoaded;
        // With no guests left to come the level ends within the wait below, and the coins set next
        // decide whether it is won.
        find<SeatedArrivals>()->plan.clear();
        OtherData::moneyCollect() = one.isWon ? RunningLevel::the()->row().scoreStar1 : 0;
        play.wait(12);
        // A lost level first makes an offer, which has to be declined before Continue can be
        // reached.
        if (!one.isWon) play.tap("No").wait(1);
        play.tap("Continue").wait(5);
        ASSERT_EQ(World::the().scene(), one.scene);
        EXPECT_EQ(RunningLevel::the() ? RunningLevel::the()->index() + 1 : 0, one.next);
    }
}

TEST(DimsumDiningRoom, EachStepOfOneVisitHasItsOwnTimeAndTheLastTakesGemsToo) {
    SaveData::gameData().totalMoney = 2000;
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    DateTimeHelper::setNow(now);
    Play play{"UpgradeInteriorDimsum"};
    play.wait(1).tap("Fan").tap("buy").wait(1);
    EXPECT_EQ(Play::words("time"), "00:10:00");
    DateTimeHelper::setNow(now + std::chrono::minutes(10));
    play.wait(1).tap("done").wait(2).tap("Fan").tap("buy").wait(1);
    EXPECT_EQ(Play::words("time"), "01:00:00");
    EXPECT_TRUE(SaveData::gameData().dimsumData.checkUpgradeTimeRecord("Fan"));

    // The second step began at 10 minutes and takes an hour, so it is done at 70 minutes, well
    // before this.
    DateTimeHelper::setNow(now + std::chrono::hours(2));
    SaveData::gameData().gems = 4;
    // The step that costs gems needs another tap, on Buy, which the first two did without.
    play.wait(1).tap("done").wait(2).tap("Fan").tap("buy").wait(1).tap("Buy").wait(1);
    EXPECT_EQ(OtherData::totalMoney(), 2000 - 140 - 420 - 980);
    EXPECT_EQ(OtherData::gems(), 0);
}

TEST(DimsumDiningRoom, ShowsAThingAsItStandsAndAsksForMissingGemsBeforeCoins) {
    findNamed(StallTable::of("Dimsum").upgradeInteriorItem, "Fan")->level() = 2;
    // Both are missing at once, so the panel that opens shows which is asked for first.
    SaveData::gameData().totalMoney = SaveData::gameData().gems = 0;
    Play play{"UpgradeInteriorDimsum"};
    play.wait(1).tap("Fan").tap("buy").wait(1);
    EXPECT_EQ(find("things")->child(2)->name(), "Fan entry") << "the list keeps its order";
    EXPECT_EQ(find<InteriorShop>()->infoItem->picture->drawing, "dimsum-interior-fan-2");
    EXPECT_EQ(find<InteriorShop>()->infoText->words, "Extra patience (s): 2");
    play.tap("Buy").wait(1);
    EXPECT_EQ(GUIManager::the().currentPanel, GUIManager::the().gemPanel);
}

TEST(DimsumShop, ShowsAUtensilAsItStandsAndDashesAtTheTop) {
    for (auto [steps, picture] : {std::pair(0, "dimsum-steamer"), {1, "dimsum-steamer-2"}, {3, "dimsum-steamer-4"}}) {
        item("Steamer").level() = steps;
        Play play{"UpgradeDimsum"};
        play.wait(1).tap("Equipment").wait(1);
        EXPECT_EQ(find<ItemShop>()->offer->picture->drawing, picture);
        // Compares both ways: at step 3 each text must be a dash, and below it none may be.
        for (auto* text : {"WithCoins/words", "WithGems/words", "Offer/experience/after"})
            EXPECT_EQ(Play::words(text) == "-", steps == 3) << text;
    }
}

TEST(DimsumMap, TheFirstTapClearsOldItemsAndLeadsToTheLevels) {
    auto& burger = SaveData::gameData().burgerData;
    for (int level = 1; level <= 30; ++level) burger.getLevelScoreRecord(level, 0, 1).playerHighScore = 1000;
    SaveData::gameData().isDimsumLock = false;
    item("Steamer").level() = 7;
    EXPECT_EQ(item("Steamer").level(), 3) << "there are no more steps";
    auto& fan = *findNamed(StallTable::of("Dimsum").upgradeInteriorItem, "Fan");
    fan.level() = 1;
    Prefs::setInt("FirstTimePlaying", 1);
    Play play{"MainMenu"};
    play.wait(2).tap("Dimsum").wait(1);
    EXPECT_EQ(item("Steamer").level(), 0);
    EXPECT_EQ(fan.level(), 0);
    EXPECT_TRUE(fan.unlock()) << "no level would ever unlock it";
    EXPECT_EQ(Prefs::getInt("DimsumFirstSetup", 0), 1);

    // The same tap once more, now that DimsumFirstSetup is 1. The level has to survive, or players
    // would lose what they bought on each visit.
    item("Steamer").level() = 1;
    GUIManager::the().closePanel();
    play.wait(1).tap("Dimsum").wait(1).tap("Play").wait(5);
    EXPECT_EQ(item("Steamer").level(), 1);
    EXPECT_EQ(World::the().scene(), "DimsumLevelSelect");
}
