/*
 * Tests the NewNasiLemak stall at its counter, in its levels, in its shop and on the map, and what
 * it shares with LokLok. The fixture opens the counter scene for tests that cook, while the others
 * build a Play for the scene they need. Several tests go through more than one scene and rely on
 * the save to carry stock, tutorials and building times between them.
 */
#include "engine/scene/scene_file.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "meta/map/stall_progress.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/portion.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/level/running_level.h"
#include "tests/play/counter.h"

// Hands its scene's name to Counter, whose helpers, such as dish, state and price, then work on
// that scene.
struct NewNasiLemak : Counter {
    NewNasiLemak() : Counter("NewNasiLemakScene") {}
};

TEST_F(NewNasiLemak, TheRiceTakesASambalAndCookedSidesButNoOtherDish) {
    play.tap("PlateCounter").drag("Squid", "Steamer 1").drag("Chicken", "Wok").tap("Stove").wait(7);
    for (auto* stranger : {"nasiPutih", "Sambal"}) {
        // Gives the Cabbage supply another food to hand out, so that dragging it offers the plate
        // and the griller something they must refuse.
        find("Cabbage")->get<Supply>()->food = stranger;
        play.drag("Cabbage", "Plate 1").wait(0.5f).drag("Cabbage", "Griller").wait(0.5f);
    }
    EXPECT_EQ(inside("Griller"), Foods{});
    for (auto* thing : {"Steamer 1", "ChiliSauce pot", "Wok"}) play.drag(thing, "Plate 1");
    // Cooking renames a food, Squid becoming SquidBoiled, but the worth is still counted by the
    // prices of the raw names.
    EXPECT_EQ(dish("Plate 1"), (Foods{"SquidBoiled", "ChiliSauce", "ChickenFried"}));
    EXPECT_EQ(worth("Plate 1"), price("Squid") + price("ChiliSauce") + price("Chicken"));
}

TEST_F(NewNasiLemak, TheBurnBarIsFullWhenTheFoodBurns) {
    findNamed(StallTable::here().upgradeItem, "Stove")->level() = 1;
    for (std::string cooker : {"Steamer 1", "Wok", "Griller"}) {
        // The wait ends as soon as the food is spoilt, so the bar is read at that moment and must
        // be within 0.01 of full.
        play.drag("Squid", cooker).waitUntil([&] { return state(cooker) == Readiness::spoilt; });
        EXPECT_NEAR(find(cooker)->child("burn bar/filling")->get<Sprite>()->amount, 1, 0.01) << cooker;
    }
}

TEST_F(NewNasiLemak, TheSpareTeapotPours) {
    scenes::make("nasilemak/spare");
    play.wait(0.1f).tap("Teapot").tap("Teapot").wait(5);
    EXPECT_EQ(state("Teapot"), Readiness::ready);
}

TEST_F(NewNasiLemak, TheSpareStockIsLokLoksToo) {
    GameDataPlayerPrefs::setInt("Chickenutorial", 0);
    // The stock is saved under NewNasiLemak's key and read back from LokLok's tray, which shows
    // that both count from one store.
    GameDataPlayerPrefs::setInt("ChickenAmountChickenNewNasiLemak", 3);
    scenes::make("nasilemak/spare");
    play.wait(0.1f);
    Play other{"LokLokScene", Level{30}};
    scenes::make("loklok/spare");
    other.wait(0.1f);
    EXPECT_EQ(find<DessertTray>()->left(), 3);
}

TEST(NewNasiLemakTutorials, CountForLokLokTooExceptTheChicken) {
    Tutorial::completeAllTutorial("nasilemak");
    // Completing the nasilemak lessons must mark the loklok ones as done too, with the Chicken as
    // the single one still to be taught.
    for (std::string food : {"Fishball", "Cabbage", "Chicken", "Sausage", "Mushroom", "Squid"})
        EXPECT_EQ(Tutorial::find("loklok" + food)->isDone(), food != "Chicken") << food;
}

TEST(NewNasiLemakRoom, ItsFanLokLoksFanAndTheBakerysTableAreBuiltSideBySide) {
    SaveData::gameData().totalMoney = 1000;
    // A fixed start makes the remaining time below exact to the second.
    auto now = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
    DateTimeHelper::setNow(now);
    Play{"UpgradeInteriorLokLok"}.tap("Fan").tap("buy").wait(1).tap("Buy").wait(1);
    DateTimeHelper::setNow(now + std::chrono::minutes(6));
    Play{"UpgradeInteriorNewNasiLemak"}.tap("Fan").tap("buy").wait(1);
    Play{"UpgradeInteriorBakery"}.tap("Table").tap("buy").wait(1).tap("Buy").wait(1);
    // LokLok's fan was bought at minute 0 and is done at minute 10. The other two were started at
    // minute 6, so 4 of their 10 minutes have passed and both must show 6.
    DateTimeHelper::setNow(now + std::chrono::minutes(10));
    Play{"UpgradeInteriorLokLok"}.wait(1).tap("done").wait(1);
    EXPECT_EQ(findNamed(StallTable::of("LokLok").upgradeInteriorItem, "Fan")->level(), 1);
    for (auto* room : {"UpgradeInteriorNewNasiLemak", "UpgradeInteriorBakery"}) {
        Play{room}.wait(1);
        EXPECT_EQ(Play::words("time"), "00:06:00") << room;
    }
    // The fan's building time is kept in LokLok's data, under a key with the stall's own name, so
    // it does not clash with LokLok's own fan.
    EXPECT_TRUE(SaveData::gameData().lokLokData.checkUpgradeTimeRecord("NewNasiLemak_Fan"));
}

TEST(NewNasiLemakLevel, ThePauseStopsItsClock) {
    Play play{"NewNasiLemakScene", Level{3}};
    play.wait(10).tap("MenuButton").wait(1);
    // Ten seconds of play come first, because a clock that had not started would also stand still.
    Seconds used = RunningLevel::the()->timeUsed();
    EXPECT_GT(used, 0);
    play.wait(5);
    EXPECT_EQ(RunningLevel::the()->timeUsed(), used);
}

TEST(NewNasiLemakLevel, APlanCanNameASideThatNoLeafTakesButNoSuchMain) {
    Play play{"NewNasiLemakScene", Level{3}};
    // The guest's order must list the two sides alone, without the main dish NasiPutih.
    find<SeatedArrivals>()->plan = {SetupDish{{{"NasiPutih", {"FishballBoiled", "Sambal"}}}, 4, 1}};
    play.waitUntil([] { return find("order bubble"); });
    EXPECT_EQ(find<Guest>()->order().at(0).foods, (Foods{"FishballBoiled", "Sambal"}));
}

TEST(NewNasiLemakOnTheMap, AllStarsAndAllThatIsSoldMakeAHundredPerCent) {
    Play play{"NewNasiLemakScene", Level{30}};
    StallTable& table = StallTable::here();
    for (auto& level : table.levelScoreData.levelScoring) level.playerHighScore() = level.scoreStar3;
    for (auto* list : {&table.upgradeItem, &table.upgradeInteriorItem})
        for (auto& item : *list)
            if (item.unlock()) item.level() = static_cast<int>(item.upgradeStat.size());
    EXPECT_EQ(StallProgress::of(ShopName::NewNasiLemak, table).percent, 100);
}

TEST(NewNasiLemakOnTheMap, GemsOpenItAndTheBoardLeadsIn) {
    // Called for what it records, since the result is dropped. With a single star each, the levels
    // are complete but do not open the stall, so gems are needed.
    for (int level = 1; level <= 30; ++level) SaveData::gameData().sarawakData.getLevelScoreRecord(level, 100, 1);
    SaveData::gameData().gems = 16;
    Play play{"MainMenu"};
    play.tap("NewNasiLemak").wait(1).tap("Open").wait(1).tap("Play");
    play.waitUntil([] { return World::the().scene() != "MainMenu" && !Loading::isLoading(); });
    EXPECT_EQ(World::the().scene(), "NewNasiLemakLevelSelect");
}

TEST(NasiLemakShop, SellsNoStepOfALockedItemAndNeitherDoesLokLoks) {
    // Plenty of coins, so that a lack of money cannot be why the steps stay at 0.
    SaveData::gameData().totalMoney = 10000;
    Play{"UpgradeNewNasiLemak"}.wait(1).tap("BuyForCoins").wait(1);
    EXPECT_EQ(StallTable::of("NewNasiLemak").steps("Cabbage"), 0);
    Play{"UpgradeLokLok"}.wait(1).tap("Buy").wait(1);
    EXPECT_EQ(StallTable::of("LokLok").steps("Chicken"), 0);
}
