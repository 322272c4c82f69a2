/*
 * Works the debug panel as a developer would, by taps and typing, and compares the save and the
 * stall tables afterwards. The fixture starts each test in the main menu with the panel open. A
 * few tests call the cheats directly, where the panel is closed or its field would filter the
 * text. Most expectations depend on the kind of stall: the newer ones are fully upgraded and
 * furnished by the cheats, the older ones only unlocked.
 */
#include "devtools/debugpanel/debug_panel.h"
#include "devtools/debugpanel/cheats.h"
#include "engine/core/log.h"
#include "engine/scene/scene_file.h"
#include "save/other_data.h"
#include "tables/stall_table.h"
#include "tests/devtools/toolkit.h"

using namespace debugpanel;

namespace {
// The debug key opens the panel here and closes it when pressed again, so a test that presses it
// once more goes on without the panel.
struct DebugPanel : Toolkit {
    DebugPanel() : Toolkit("MainMenu") {
        SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
        DebugPanelController::the();
        scenes::open("MainMenu");
        finger::press(Key::debug);
        play.wait(1);
    }
    // All letters arrive as a single typing event, and Enter then hands the text to the cheat.
    void type(const std::string& field, const std::string& letters) {
        play.tap(field);
        finger::feed({.kind = WindowEvent::typed, .text = letters});
        finger::press(Key::enter);
        play.wait(0.1f);
    }
};
}  // namespace

TEST_F(DebugPanel, FieldsTakeNumbersOnly) {
    // The field keeps only the digits, 1, 2, 5 and 0. Once the number is taken, the field is empty
    // but for its cursor.
    type("DebugCoins", "1a2.5-0");
    EXPECT_EQ(OtherData::totalMoney(), 1250);
    EXPECT_EQ(Play::words("DebugCoins/field"), "|");
    // One more than the largest 32-bit int, 2147483647. It is refused: the gems stay at 0, and the
    // text stays in the field.
    type("DebugGems", "2147483648");
    EXPECT_EQ(OtherData::gems(), 0);
    EXPECT_EQ(Play::words("DebugGems/field"), "2147483648|");
    // The cases build on each other: the first sets 7, the next three are refused and leave it,
    // and a negative number ends at 0.
    for (auto [text, gems] : {std::pair{" +7 ", 7}, {"", 7}, {"8x", 7}, {"+-8", 7}, {"-3", 0}}) {
        setGems(text);
        EXPECT_EQ(OtherData::gems(), gems) << text;
    }
    finger::press(Key::debug);
    play.wait(1);
    EXPECT_FALSE(find("DebugPanel"));
}

TEST_F(DebugPanel, OpensEveryLevelWithItsStallsScore) {
    // How many stars the cheat gives at these stalls; elsewhere it is three.
    const std::map<std::string, int> fewerStars{{"MalaySnack", 2}, {"Sarawak", 2}, {"Burger", 1}, {"Noodles", 0}};
    ASSERT_EQ(stallsWithCheats().size(), 13u);
    for (auto* stall : stallsWithCheats()) {
        auto& name = stall->name;
        play.tap("UnlockAll" + name + "Levels").wait(0.1f);
        for (auto& level : StallTable::of(name).levelScoreData.levelScoring) {
            int stars = fewerStars.contains(name) ? fewerStars.at(name) : 3;
            // The number of stars picks the score that just earns them: the Burger's 1 gives
            // scoreStar1, and 0 stars give 0. The next line replaces it where the cheat writes a
            // flat 9999.
            int score = std::array{0, level.scoreStar1, level.scoreStar2, level.scoreStar3}[stars];
            if (name == "Kitchen" || name == "Boutique" || (name == "Noodles" && level.level == 2)) score = 9999;
            EXPECT_EQ(level.playerHighScore(), score) << name << " " << level.level;
            EXPECT_TRUE(level.unlock()) << name << " " << level.level;
        }
        for (auto* tutorial : stall->save().lessons()) EXPECT_EQ(tutorial->done(), name != "Boutique") << name;
    }
}

TEST_F(DebugPanel, OpensEveryItemAndFurnishesTheNewerStalls) {
    // An upgrade is set going beforehand, so that the check below shows that the cheat ends it.
    StallTable::of("Dimsum").upgradeInteriorItem[0].upgrading() = true;
    for (auto* stall : stallsWithCheats()) {
        play.tap("UnlockAll" + stall->name + "Items").wait(0.1f);
        auto& table = StallTable::of(stall->name);
        for (auto& item : table.upgradeItem) {
            EXPECT_TRUE(item.unlock()) << item.name;
            // No next step means fully upgraded. That holds at the newer stalls, and anywhere for
            // an item that has no upgrades at all.
            EXPECT_EQ(item.nextStep() == nullptr, stall->newer || item.upgradeStat.empty()) << item.name;
        }
        for (auto& thing : table.upgradeInteriorItem) {
            EXPECT_EQ(thing.nextStep() == nullptr, stall->newer) << stall->name << " " << thing.name;
            EXPECT_FALSE(thing.upgrading()) << stall->name << " " << thing.name;
        }
    }
    // The Kitchen's record also counts its unlocked items, so the cheat must raise that number;
    // the one of the Noodles stays at 0.
    EXPECT_EQ(SaveData::gameData().kitchenData.unlockItem, std::ssize(StallTable::of("Kitchen").upgradeItem));
    EXPECT_EQ(SaveData::gameData().noodlesData.unlockItem, 0);
}

TEST_F(DebugPanel, EveryScreenOfAStallOpensAfterItsCheats) {
    finger::press(Key::debug);
    play.wait(1);
    // Any line reported from here on fails the test, so a scene that opens but complains is caught
    // as well.
    onReport([](const std::string& line) { ADD_FAILURE() << line; });
    for (auto* stall : stallsWithCheats()) {
        unlockAllLevels(*stall);
        unlockAllItems(*stall);
        for (auto& scene : {stall->levels, stall->shop, stall->interior, stall->play, std::string("MainMenu")}) {
            EXPECT_TRUE(scenes::open(scene)) << scene;
            play.wait(1);
        }
    }
}

TEST_F(DebugPanel, DimsumBeginsAnewAfterItsReset) {
    play.tap("UnlockAllDimsumLevels").tap("UnlockAllDimsumItems").tap("ResetDimsum").tap("Close").wait(1);
    EXPECT_FALSE(find("DebugPanel"));
    auto& table = StallTable::of("Dimsum");
    for (auto& item : table.upgradeItem) EXPECT_TRUE(item.level() == 0 && !item.unlock()) << item.name;
    EXPECT_EQ(table.morePatience(), 0);
    scenes::open("DimsumLevelSelect");
    play.wait(1);
    for (auto& level : table.levelScoreData.levelScoring) {
        EXPECT_EQ(level.playerHighScore(), 0);
        // Once the level select has been opened, the first level alone is unlocked.
        EXPECT_EQ(level.unlock(), level.level == 1);
    }
}

TEST_F(DebugPanel, SwitchesTheQuestionForARatingOnAgain) {
    // Switched off first, so that the true below can only come from the button; a missing key
    // would read as false.
    play.phone.preferences.setBool("ShouldPromptRateApp", false);
    play.tap("ResetRateAppTime").wait(0.1f);
    EXPECT_TRUE(play.phone.preferences.getBool("ShouldPromptRateApp", false));
}

TEST_F(DebugPanel, ResetsWhatItNamesAndNoMore) {
    auto& save = SaveData::gameData();
    save.isIndianLock = save.isDimsumLock = false;
    play.tap("UnlockAllTutorials").tap("ResetDimsum").wait(0.1f);
    // Resetting the Dimsum closes the lock of the Indian stall again but leaves the Dimsum's own
    // lock open.
    EXPECT_TRUE(save.isIndianLock && !save.isDimsumLock);
    EXPECT_TRUE(save.kitchenData.tutorialCookPot.done());
    EXPECT_FALSE(save.boutiqueData.tutorialBoutique.done());
    // Set by hand, because the cheat for all tutorials passes the Boutique over and the deletion
    // would have nothing to undo.
    save.boutiqueData.tutorialBoutique.setDone(true);
    play.tap("DeleteBoutiqueTutorialGameData").wait(0.1f);
    EXPECT_FALSE(save.boutiqueData.tutorialBoutique.done());
}
