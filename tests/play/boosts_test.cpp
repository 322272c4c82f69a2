/*
 * Follows boosts from the purchase through picking before a level to their use in it, checking
 * stock, buttons and running effects on the way. The fixture starts at the Kitchen's level list.
 * From there choose opens the second level's panel and adds picks, begin starts cooking, and
 * leaveFor changes scenes through the GUI manager. A pick merely reserves a boost, and the saved
 * stock falls when its pocket is tapped. Picks and stock outlive a change of scene, so several
 * tests leave and come back to see what remains.
 */
#include "devtools/play.h"
#include "engine/ui/button.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/boosts/running_boosts.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

namespace {
// A player who knows the menus stands before the second level of the Kitchen.
Play beforeSecondLevel() {
    for (auto key : {"FirstTimePlaying", "FirstTimeLevel"}) GameDataPlayerPrefs::setInt(key, 1);
    // Rows count from zero, so index 1 is the second level.
    StallTable::of("Kitchen").levelScoreData.levelScoring[1].unlock() = 1;
    // If this were true, an explanation would stand in the place of the Start button.
    SaveData::gameData().powerUpNewData.isFirstTimeUsePowerUp = false;
    return Play("LevelSelect");
}

struct Boosts : testing::Test {
    static GameData& data() { return SaveData::gameData(); }
    // Returns a reference into the save, so tests can set the stock as well as read it. The ID
    // must exist, as the search result is not checked.
    static int& stock(const std::string& ID) {
        return std::ranges::find(PowerUpData::all(), ID, &PowerUp::ID)->storeAmount();
    }
    static Object& part(const std::string& card, const std::string& path) { return *find(card)->child(path); }
    static bool canUse(Object& button) { return button.get<Button>()->isInteractable(); }
    static Object& pocket(int number) { return part("power-up " + std::to_string(number), "pocket"); }

    void choose(const std::vector<std::string>& boosts) {
        play.tap("Level 2").wait(1);
        // The button is fired on its own card, because every card asked for here has one named
        // "add" and a tap by name could not choose between them.
        for (auto& one : boosts) part(one, "add").get<Button>()->fire();
    }
    void begin() {
        play.tap("Start").waitUntil([] { return World::the().scene() == "CookingScene" && !Loading::isLoading(); });
        // Needs at least one pick, since an empty first pocket never becomes usable and the wait
        // would not be met.
        play.waitUntil([] { return canUse(pocket(1)); }, 20);
    }
    void leaveFor(const std::string& scene) {
        GUIManager::the().openScene(scene);
        play.waitUntil([] { return !Loading::isLoading(); }).wait(1);
    }

    // Runs before the test body, so the level list is already open when a test sets its gems or
    // stock.
    Play play = beforeSecondLevel();
};
}  // namespace

TEST_F(Boosts, AreAlsoSoldFromTheMenuOfAListAndThatLeadsToNoLevel) {
    data().gems = 5;
    play.tap("Level 2").wait(1).tap("Buy").wait(1).tap("Back").wait(1).tap("Close").wait(1);
    play.tap("MenuButton").wait(1).tap("BuyBoosts").wait(1).tap("buy").wait(1).tap("Back").wait(1);
    // One boost was bought for 2 gems, 5 - 2 = 3; the first visit to the shop only looked around.
    EXPECT_EQ(data().gems, 3);
    EXPECT_FALSE(GUIManager::the().currentPanel);
    leaveFor("MainMenu");
    play.tap("MenuButton").wait(1);
    EXPECT_FALSE(find("BuyBoosts"));
}

TEST_F(Boosts, AreSoldForTheLastGemsAndNotWithoutThem) {
    data().gems = 4;
    play.tap("Level 2").wait(1).tap("Buy").wait(1);
    Object& dearest = *PowerUpManager::the().purchaseScrollRect->content->child("InfiniteCustomerTime/buy");
    EXPECT_TRUE(canUse(dearest)) << "it costs 4";
    play.tap("buy").wait(1);
    // The first purchase leaves 4 - 2 = 2 gems, too few for this one, while the cheaper boost can
    // still be bought once more.
    EXPECT_FALSE(canUse(dearest));
    play.tap("buy").wait(1);
    EXPECT_EQ(data().gems, 0);
    EXPECT_EQ(stock("InstantCook"), 2);
}

TEST_F(Boosts, OneIsBoughtPickedUsedAndGone) {
    data().gems = 5;
    std::vector<PowerUpType> told;
    // Purchase and use are noted in the same list, so the two equal entries at the end stand for
    // one of each.
    PowerUpManager::purchasePowerUpEvent.add([&](PowerUpType type) { told.push_back(type); });
    PowerUpManager::usePowerUpEvent.add([&](PowerUpType type) { told.push_back(type); });
    play.tap("Level 2").wait(1);
    EXPECT_FALSE(canUse(*find("add")));
    play.tap("Buy").wait(1).tap("buy").wait(1);
    EXPECT_EQ(data().gems, 3);
    EXPECT_EQ(play.words("stock"), "1");
    play.tap("Back").wait(1).tap("add").wait(1);
    EXPECT_EQ(play.words("picked of most"), "1 / 3");
    // The panel shows what is left to pick, and the saved stock below stays at 1 until the boost
    // is used.
    EXPECT_EQ(play.words("stock"), "0");
    EXPECT_EQ(stock("InstantCook"), 1) << "only picked";

    begin();
    EXPECT_FALSE(canUse(pocket(2))) << "empty";
    play.tap("pocket").wait(1);
    EXPECT_EQ(stock("InstantCook"), 0);
    EXPECT_TRUE(RunningBoosts::instaCookBoost);
    GUIManager::pause(true);
    // A minute of pause must not count. Without it the boost has run for 1 + 18 = 19 seconds at
    // the next check and for 21 at the last, so it ends at about 20.
    play.wait(60);
    EXPECT_TRUE(RunningBoosts::instaCookBoost);
    GUIManager::pause(false);
    play.wait(18);
    EXPECT_TRUE(RunningBoosts::instaCookBoost);
    play.wait(2);
    EXPECT_FALSE(RunningBoosts::instaCookBoost);
    EXPECT_FALSE(canUse(pocket(1)));
    EXPECT_EQ(told, (std::vector{PowerUpType::InstantCook, PowerUpType::InstantCook}));
}

TEST_F(Boosts, NoMoreThanThreeArePickedAndNoMoreThanThereAre) {
    stock("InstantCook") = 2;
    stock("DoubleProfit") = 5;
    choose({"InstantCook", "InstantCook"});
    // Both of the two in stock are picked, so this card is closed although the total is only 2 of
    // 3.
    EXPECT_FALSE(canUse(part("InstantCook", "add")));
    EXPECT_TRUE(canUse(part("DoubleProfit", "add")));
    part("DoubleProfit", "add").get<Button>()->fire();
    EXPECT_EQ(play.words("picked of most"), "3 / 3");
    // Here the total is the limit: four more are in stock, but three are picked.
    EXPECT_FALSE(canUse(part("DoubleProfit", "add")));
    // Taking one back lifts both limits at once, leaving 1 of 2 from this stock and 2 of 3 in
    // total.
    part("InstantCook", "remove").get<Button>()->fire();
    EXPECT_TRUE(canUse(part("InstantCook", "add")));
    EXPECT_TRUE(canUse(part("DoubleProfit", "add")));
    // They stay picked while the player looks around.
    GUIManager::the().closePanel();
    play.wait(1);
    leaveFor("UpgradeKitchen");
    leaveFor("LevelSelect");
    // Opens the panel again without adding a pick.
    choose({});
    EXPECT_EQ(play.words("picked of most"), "2 / 3");
}

TEST_F(Boosts, TheyAreExplainedTheFirstTime) {
    // The fixture has cleared this flag, so it is set again before the level's panel is opened.
    data().powerUpNewData.isFirstTimeUsePowerUp = true;
    play.tap("Level 2").wait(1);
    EXPECT_FALSE(find("Start"));
    EXPECT_TRUE(data().powerUpNewData.isFirstTimeUsePowerUp) << "the game may be closed now";
    play.tap("Understood").wait(1);
    EXPECT_TRUE(find("Start"));
    play.tap("Close").wait(1).tap("Level 2").wait(1);
    EXPECT_TRUE(find("Start"));
}

TEST_F(Boosts, ProfitsDoNotWorkTogether) {
    stock("DoubleProfit") = stock("TripleProfit") = stock("BurntPrevention") = 1;
    // The order of picking decides the pockets: the double profit lands in 1, the triple in 2 and
    // the burnt prevention in 3.
    choose({"DoubleProfit", "TripleProfit", "BurntPrevention"});
    begin();
    play.tap("pocket").wait(1);
    EXPECT_FALSE(canUse(pocket(2)));
    EXPECT_TRUE(canUse(pocket(3)));
    // With the second before it, 31 seconds have passed, enough for the double profit to end and
    // open the other pocket.
    play.wait(30);
    EXPECT_FALSE(RunningBoosts::doubleProfitBoost);
    EXPECT_TRUE(canUse(pocket(2)));
}

TEST_F(Boosts, PlayedAgainALevelHasThoseThatWereNotUsed) {
    stock("BurntPrevention") = stock("TripleProfit") = 1;
    choose({"BurntPrevention", "TripleProfit"});
    begin();
    play.tap("pocket").wait(60);
    EXPECT_TRUE(RunningBoosts::superBurnerBoost) << "until the end";
    GUIManager::the().restart();
    // Checked before any more time is played, so the restart itself must have ended the boost.
    EXPECT_FALSE(RunningBoosts::superBurnerBoost);
    // The second pocket is awaited because the first boost was used up and its pocket stays
    // closed.
    play.waitUntil([] { return !Loading::isLoading() && canUse(pocket(2)); });
    EXPECT_TRUE(canUse(pocket(2)));
    EXPECT_FALSE(canUse(pocket(1)));
}

TEST_F(Boosts, NothingIsLeftOfThemWhenTheLevelIsLeftEarly) {
    stock("BurntPrevention") = stock("TripleProfit") = 1;
    choose({"BurntPrevention", "TripleProfit"});
    begin();
    play.tap("pocket").wait(1);
    leaveFor("LevelSelect");
    EXPECT_FALSE(RunningBoosts::superBurnerBoost);
    choose({});
    EXPECT_EQ(play.words("picked of most"), "0 / 3");
    // The steps of begin are written out here because that one waits for a usable first pocket,
    // and no pocket is filled now.
    play.tap("Start")
        .waitUntil([] { return World::the().scene() == "CookingScene" && !Loading::isLoading(); })
        .wait(15);
    for (int number : {1, 2, 3}) EXPECT_FALSE(canUse(pocket(number)));
    EXPECT_EQ(stock("BurntPrevention"), 0);
    EXPECT_EQ(stock("TripleProfit"), 1) << "it was not used";
}

TEST_F(Boosts, ALoadedSaveBringsItsOwnStock) {
    stock("InstantCook") = 1;
    choose({"InstantCook"});
    stock("InstantCook") = 7;
    // The save holds 7 boosts and no gems. The values set afterwards must vanish on loading, along
    // with the pick made before.
    SaveData::save();
    stock("InstantCook") = 0;
    data().gems = 10;
    SaveData::load();
    play.wait(2);
    EXPECT_EQ(play.words("picked of most"), "0 / 3");
    PowerUpManager::the().purchasePowerUp(PowerUpData::all()[0]);
    EXPECT_EQ(stock("InstantCook"), 7) << "the loaded save has no gems";
    data().gems = 2;
    // Two gems buy one more, 7 + 1 = 8, and the gift then adds 2 without costing any.
    PowerUpManager::the().purchasePowerUp(PowerUpData::all()[0]);
    EXPECT_EQ(stock("InstantCook"), 8);
    PowerUpManager::the().giftBoxPowerUp(PowerUpType::InstantCook, 2);
    EXPECT_EQ(stock("InstantCook"), 10);
}

TEST_F(Boosts, AnExplanationStaysBehindWithItsScene) {
    play.tap("Level 2").wait(1).tap("info").wait(1);
    // The object is held from before the change of scene, so the last check asks this very one and
    // not whatever a new search would find.
    Object& explanation = *find("PowerUpInfo");
    EXPECT_TRUE(explanation.isActive());
    leaveFor("MainMenu");
    EXPECT_FALSE(explanation.isActive());
}
