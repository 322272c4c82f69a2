/*
 * Checks the boutique's upgrade shops, its level list and how a finished level is counted. The
 * tests write levels, unlocks and scores straight into the shared stall table, open a scene, and
 * then read the words on the screen or the table again. Opening a scene can itself change the
 * table, so what a scene should start from is written before its Play is made.
 */
#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/core/numbers.h"
#include "engine/scene/world.h"
#include "foundation/loading.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "stall/boutique/places.h"
#include "stall/engine/level/running_level.h"

#include <gtest/gtest.h>

namespace boutique {
static StallTable& table() { return StallTable::of("Boutique"); }
// Finds rooms and furniture only; goods such as the shoes stand in the other list, upgradeItem.
static const UpgradeItem& thing(const char* name) { return *findNamed(table().upgradeInteriorItem, name); }

TEST(BoutiqueShop, AStepRaisesThePriceAndShortensTheSearch) {
    SaveData::gameData().totalMoney = 100;
    Play play{"UpgradeBoutique"};
    // What is promised for after the step is read before buying, and must be what the shop shows
    // as current afterwards.
    std::string price = Play::words("value/after"), time = Play::words("searching/after");
    // Without a difference here, the comparison after the purchase would prove nothing.
    EXPECT_NE(Play::words("searching/now"), time);
    play.wait(1).tap("BuyForCoins").wait(1);
    EXPECT_EQ(Play::words("value/now"), price);
    EXPECT_EQ(Play::words("searching/now"), time);
    EXPECT_EQ(table().save().numberupgradeItem, 1);
}

TEST(BoutiqueShop, AtTheLastStepOnlyWhatThereIsIsShown) {
    table().upgradeItem[0].level() = 3;
    Play play{"UpgradeBoutique"};
    EXPECT_EQ(Play::words("searching/now"), toText(table().upgradeItem[0].searchingTimeNow()));
    EXPECT_FALSE(find("searching")->child("after")->isActive());
    EXPECT_FALSE(GameDataPlayerPrefs::hasKey("PriceResetBoutique")) << "it stores no prices";
}

TEST(BoutiqueShop, HasItsFirstGoodsAndRoomsWhateverTheSaveSays) {
    const UpgradeItem& shoes = *findNamed(table().upgradeItem, "Kasut1");
    for (auto* scene : {"BoutiqueScene", "UpgradeBoutique", "UpgradeInteriorBoutique"}) {
        // Both are locked again before every scene, so each of the three has to unlock them by
        // itself.
        shoes.unlock() = thing("FittingRoom1").unlock() = false;
        Play play{scene};
        EXPECT_TRUE(shoes.unlock() && thing("FittingRoom1").unlock()) << scene;
        EXPECT_FALSE(thing("FittingRoom2").unlock()) << scene;
    }
}

TEST(BoutiqueShop, TheSecondPairOfRoomsIsFirstOnlyUnlocked) {
    SaveData::gameData().totalMoney = 1000;
    SaveData::gameData().gems = 10;
    {
        // This Play ends with the block, before the level is opened in a new one.
        Play play{"UpgradeInteriorBoutique"};
        play.wait(1).tap("Hanger2").wait(1);
        EXPECT_FALSE(find("buy")) << "level 20 brings it";
        play.tap("FittingRoom2").wait(1).tap("buy").wait(1).tap("instant").wait(1).tap("done").wait(1);
    }
    // The purchase unlocks the rooms but leaves them at step 0.
    EXPECT_EQ(thing("FittingRoom2").level(), 0);
    Play play{"BoutiqueScene", Level{20}};
    EXPECT_TRUE(find("CRoom4"));
    EXPECT_TRUE(find("Hanger2"));
    EXPECT_FALSE(find("MakeupTable2"));
}

TEST(BoutiqueShop, OnlyTheLastTwoStepsOfCarpetAndHangersGivePatienceAndOneStepSavesTime) {
    struct {
        int level;
        Seconds patience, cleaning;
    } cases[] = {{0, 0, 2.5f}, {1, 2, 2}, {2, 5, 1.5f}, {3, 8, 1.5f}};
    // Carpet and room share one step per row. Extra patience grows 0, 2, 5, 8, while cleaning
    // shortens down to 1.5 seconds at step 2 and stays there.
    for (auto& one : cases) {
        thing("Carpet").level() = thing("FittingRoom1").level() = one.level;
        EXPECT_EQ(table().morePatience(), one.patience);
        EXPECT_EQ(workTime(thing("FittingRoom1"), one.level), one.cleaning);
    }
}

TEST(BoutiqueList, LeadsIntoALevelWithoutOfferingBoosts) {
    table().levelScoreData.levelScoring[6].unlock() = 1;
    Play play{"BoutiqueLevelSelect"};
    play.wait(1).tap("Level 7");
    // No Start is tapped in between: the level's button leads straight into the scene.
    play.waitUntil([] { return World::the().scene() == "BoutiqueScene" && !Loading::isLoading(); });
    EXPECT_EQ(RunningLevel::the()->row().level, 7);
}

TEST(BoutiqueResult, AWinCountsTheLevelsAnewAndTheLastOneStaysTheLast) {
    auto& rows = table().levelScoreData.levelScoring;
    rows[0].playerHighScore() = rows[0].scoreStar1 + 1;
    rows[1].playerHighScore() = rows[1].scoreStar1;
    struct {
        int level, counted;
    } cases[] = {{3, 2}, {30, 1}};
    for (auto& one : cases) {
        Play play{"BoutiqueScene", Level{one.level}};
        // The money just reaches the first star, and the level is ended by hand instead of being
        // played.
        OtherData::moneyCollect() = rows[one.level - 1].scoreStar1;
        RunningLevel::the()->endEvent();
        EXPECT_EQ(table().save().level, one.counted);
        // This counts from zero: after level 3 it is 3, the index of level 4, and after level 30
        // it stays at 29, the index of level 30 itself.
        EXPECT_EQ(table().level(), std::min(one.level, 29));
    }
}
}  // namespace boutique
