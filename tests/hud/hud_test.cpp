/*
 * Plays the game from the MainMenu scene and checks the coins, gems, level and panels that the HUD
 * manages. The TEST_F tests share a fixture: Play advances time and taps by object name, hud takes
 * direct calls, and data holds the numbers that must result. Texts and panels change over time, so
 * a test waits before it reads or taps them, and a scene change must finish loading first. The
 * last two tests need no scene and check a rule and a clean-up of saved keys directly.
 */
#include "devtools/play.h"
#include "engine/draw/sprite.h"
#include "foundation/loading.h"
#include "foundation/views/message_box.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "hud/shown_in.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "tables/stall_table.h"

class Hud : public testing::Test {
protected:
    // Members are initialised in the order of their declaration, so the scene is started before
    // the two references below are fetched.
    Play play{"MainMenu"};
    GUIManager& hud = GUIManager::the();
    GameData& data = SaveData::gameData();
    // Returns one second after loading has ended, so that a caller can tap in the new scene at
    // once.
    void go(const std::string& scene) {
        StallTable::of("Kitchen").setLevel(1);  // the first one begins with a tutorial, which keeps the menu shut
        hud.openScene(scene);
        play.waitUntil([] { return !Loading::isLoading(); }).wait(1);
    }
    // Reads the first Text at or below the named object, which must exist, as there is no check
    // for null.
    static std::string words(const std::string& name) { return find(name)->getBelow<Text>()->words; }
};

TEST_F(Hud, CountsCoinsAndNeverOwesAny) {
    hud.updatePlayerTotalMoney(50, true);
    // Only 50 coins are there, so taking 80 must leave 0 and not -30. The text follows gradually:
    // above 50 after 0.04 s, 0 by 0.64 s.
    hud.updatePlayerTotalMoney(80, false);
    play.wait(0.04f);
    EXPECT_GT(std::stoi(words("moneyGeneral")), 50) << "counts down from 80";
    play.wait(0.6f);
    EXPECT_EQ(words("moneyGeneral"), "0");
    EXPECT_EQ(data.totalMoney, 0);
    EXPECT_EQ(data.moneyCountAchievement, 50) << "spending does not count";
}

TEST_F(Hud, ShowsLargeNumbersToTheLastDigit) {
    // 16'777'217 is 2^24 + 1, the first whole number that a float can't hold, and the other is the
    // largest int. A text that passed through a float would show a wrong last digit.
    for (int gems : {16'777'217, 2'147'483'647}) {
        hud.setPlayerGems(gems);
        play.wait(1);
        EXPECT_EQ(words("gemGeneral"), std::to_string(gems));
    }
}

TEST_F(Hud, SpendsGemsOnlyIfThereAreEnough) {
    hud.updatePlayerGems(9, true);
    EXPECT_FALSE(hud.buyWithGems(10));
    EXPECT_EQ(hud.currentPanel, hud.gemPanel);
    EXPECT_EQ(data.gems, 9);
    hud.updatePlayerGems(1, true);
    // Exactly the price is enough: 9 + 1 - 10 leaves 0. The refusal before it opened the gem panel
    // and took nothing.
    EXPECT_TRUE(hud.buyWithGems(10));
    EXPECT_EQ(data.gems, 0);
}

TEST_F(Hud, SellsCoinsForGems) {
    Object& pack = World::the().add("pack");
    World::the().add("coins", &pack).add<Text>().words = "1000";
    auto& price = World::the().add("gems", &pack).add<Text>();
    hud.updatePlayerGems(15, true);
    // With 15 gems, 20 is too dear and "ten" is no number; -5 would hand out gems if it were
    // simply subtracted. A refused price must leave both balances alone.
    for (auto wrong : {"20", "ten", "-5", ""}) {
        price.words = wrong;
        hud.purchaseCoinsWithGems(pack);
        EXPECT_EQ(data.totalMoney, 0) << wrong;
        EXPECT_EQ(data.gems, 15) << wrong;
    }
    price.words = "10";
    hud.purchaseCoinsWithGems(pack);
    EXPECT_EQ(data.totalMoney, 1000);
    EXPECT_EQ(data.gems, 5);
}

TEST_F(Hud, BoughtGemsAreSavedAtOnce) {
    hud.purchaseGems(35);
    // What is read after this has to come from the save and not from the numbers in memory.
    SaveData::forget();
    EXPECT_EQ(OtherData::gems(), 35);
}

TEST_F(Hud, ExperienceRaisesTheLevelOnceItIsExceeded) {
    struct Case {
        int level, exp, gain, newLevel, newExp;
        float bar;
    };
    // The levels ask for 60, 85, 110 ... 2185.
    for (Case c : {Case{0, 30, 15, 0, 45, 45 / 60.f}, Case{0, 50, 10, 0, 60, 1}, Case{0, 60, 1, 1, 1, 1 / 85.f},
                   Case{0, 50, 200, 2, 105, 105 / 110.f}, Case{49, 2180, 10, 50, 5, 1}, Case{50, 5, 10, 50, 5, 1}}) {
        // Each case sets its own start, so none depends on the one before. Level 0 asks for 60:
        // with 50 + 10 the bar is full but the level stays, while 60 + 1 gives level 1 with 1 left
        // over. One gain can cross two levels: 50 + 200 - 60 - 85 = 105 at level 2. From 49, 2190
        // - 2185 leaves 5 at level 50, where further gains are dropped and the bar stays full.
        data.playerLevel = c.level;
        data.playerExp = c.exp;
        hud.updatePlayerExpLevel(c.gain);
        play.wait(1.1f);
        EXPECT_EQ(data.playerLevel, c.newLevel);
        EXPECT_EQ(data.playerExp, c.newExp);
        EXPECT_FLOAT_EQ(find("level")->child("fill")->get<Sprite>()->amount, c.bar);
        EXPECT_EQ(find("level")->child("number")->get<Text>()->words, std::to_string(c.newLevel));
        EXPECT_EQ(find("level")->child("experience")->get<Text>()->words, std::to_string(c.newExp));
    }
}

TEST_F(Hud, PanelsPauseOnlyALevel) {
    play.tap("MenuButton");
    EXPECT_TRUE(hud.panelOpened());
    EXPECT_FALSE(hud.paused());
    play.wait(0.5f).tap("Close").wait(0.5f);
    EXPECT_FALSE(hud.panelOpened());

    go("CookingScene");
    play.tap("MenuButton");
    EXPECT_TRUE(hud.paused());
    play.wait(0.5f).tap("Close").wait(0.5f);
    EXPECT_FALSE(hud.paused());
    EXPECT_FALSE(hud.panelOpened());
}

TEST_F(Hud, APauseEndsWithItsPanelInAnyScene) {
    go("CookingScene");
    play.tap("MenuButton");
    // This bypasses hud.openScene(), so the pause and its panel outlast the level. Closing must
    // end the pause although panels don't pause in MainMenu.
    Loading::loadingGUI("MainMenu");  // as after a reset that took a moment
    play.waitUntil([] { return !Loading::isLoading(); }, 10);
    hud.closePanel();
    EXPECT_FALSE(hud.paused());
}

TEST_F(Hud, APanelOpenedRightAfterAnotherClosedStays) {
    // There is no wait between Close and back(), so the exit panel opens while the option panel is
    // still closing. The end of that closing must not clear currentPanel, which by then belongs to
    // the exit panel.
    play.tap("MenuButton").wait(0.5f).tap("Close").back().wait(1);
    EXPECT_TRUE(hud.exitPanel->isActive());
    EXPECT_EQ(hud.currentPanel, hud.exitPanel);
    EXPECT_FALSE(find("OptionPanel"));
}

TEST_F(Hud, TheQuestionToLeaveLiesOverAMessage) {
    bool answered = false;
    MessageBox::the().show("?", MessageBoxButtons::YesNo, [&](MessageBoxResult) { answered = true; });
    play.wait(1).back().wait(1).tap("Stay").wait(1);  // the message's Yes lies at the same place
    EXPECT_FALSE(answered);
    EXPECT_FALSE(find("ExitPanel"));
    play.tap("Yes");
    EXPECT_TRUE(answered);
}

TEST_F(Hud, StayingReturnsToThePause) {
    go("CookingScene");
    play.tap("MenuButton").wait(1).back().wait(1).back().wait(1).tap("Stay").wait(1);
    EXPECT_EQ(play.words("pause title"), "Paused");
    EXPECT_TRUE(hud.paused());
    // Again no wait after GoOn: the question to leave comes up over a pause that is still closing,
    // and Stay must not bring that pause back.
    play.tap("GoOn").back().wait(1).tap("Stay").wait(1);
    EXPECT_FALSE(hud.paused()) << "a pause that was closing stays closed";
    EXPECT_FALSE(hud.panelOpened());
}

TEST_F(Hud, CoinsFlyOnDuringAPause) {
    go("CookingScene");
    Object& pill = *find("moneyInGame");
    auto parts = pill.children().size();
    flyCoins({}, "MoneyPoint");
    // Without this check the last one would also pass if no coin had ever been added to the pill.
    ASSERT_GT(pill.children().size(), parts);
    play.tap("MenuButton").wait(2);
    EXPECT_EQ(pill.children().size(), parts);
}

TEST_F(Hud, ThePauseLeadsToTheShopsOfItsStall) {
    go("BreakfastLevelSelect");
    play.tap("MenuButton").wait(1).tap("StallInterior").wait(1).waitUntil([] { return !Loading::isLoading(); });
    EXPECT_EQ(World::the().scene(), "UpgradeInteriorBreakfast");
    GameDataPlayerPrefs::setInt("FirstTimeLevel", 1);
    go("LevelSelect");
    play.tap("MenuButton").wait(1).tap("StallItems").wait(1).waitUntil([] { return !Loading::isLoading(); });
    EXPECT_EQ(World::the().scene(), "UpgradeKitchen") << "before any level is won";
}

TEST_F(Hud, TheBackKeyCantStopALoadingScene) {
    go("CookingScene");
    hud.openScene("MainMenu");
    // The key comes 0.1 s into the change of scene. It must neither keep MainMenu from opening nor
    // leave a panel behind.
    play.wait(0.1f).back().waitUntil([] { return !Loading::isLoading(); }, 10);
    EXPECT_EQ(World::the().scene(), "MainMenu");
    EXPECT_FALSE(hud.panelOpened());
}

TEST_F(Hud, EverySceneHasItsParts) {
    auto shown = [](const char* name) { return find(name) != nullptr; };
    EXPECT_TRUE(shown("moneyGeneral") && shown("gemGeneral") && !shown("moneyInGame") && !shown("time"));
    play.tap("MenuButton");
    EXPECT_TRUE(shown("Progress") && !shown("Restart"));
    EXPECT_FALSE(hud.mapBtn->isInteractable());
    go("CookingScene");
    EXPECT_TRUE(!shown("moneyGeneral") && !shown("gemGeneral") && shown("moneyInGame") && shown("time"));
    play.tap("MenuButton").wait(0.5f);
    EXPECT_TRUE(!shown("Progress") && shown("Restart"));
    play.tap("MapButton").waitUntil([] { return !Loading::isLoading(); });
    EXPECT_EQ(World::the().scene(), "MainMenu");
}

TEST(ShownIn, ListsAndShopsAreNeitherMapNorPlayNorInterior) {
    ShownIn rule;
    rule.scenes = Scenes::listsAndShops;
    for (auto scene : {"LevelSelect", "UpgradeKitchen"}) EXPECT_TRUE(rule.includes(scene)) << scene;
    for (auto scene : {"MainMenu", "CookingScene", "UpgradeInteriorKitchenScene"})
        EXPECT_FALSE(rule.includes(scene)) << scene;
}

TEST(OldAnnouncements, OnlyOneThatWasSeenIsKept) {
    for (int step : {1, 2}) {
        GameDataPlayerPrefs::setInt("NewStall_Sarawakian", 1);
        GameDataPlayerPrefs::setInt("NewStall_Indian", step);
        // The comparison yields 1 or 0, which also serves as the expected table size below: the
        // two keys shrink to one entry for step 1 and to none for step 2. The second round thus
        // has to remove the first one's remainder too.
        EXPECT_EQ(OtherData::tidyTutorialNewStall(), step == 1);
        EXPECT_EQ(SaveData::gameData().keyValueTable.size(), step == 1);
    }
}
