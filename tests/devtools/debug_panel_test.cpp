#include "devtools/debugpanel/debug_panel.h"
#include "devtools/debugpanel/cheats.h"
#include "engine/scene/scene_file.h"
#include "save/other_data.h"
#include "tables/stall_table.h"
#include "tests/devtools/toolkit.h"

using namespace debugpanel;

namespace {
struct DebugPanel : Toolkit {
    DebugPanel() : Toolkit("MainMenu") {
        SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
        DebugPanelController::the();
        scenes::open("MainMenu");
        finger::press(Key::debug);
        play.wait(1);
    }
    void type(const std::string& field, const std::string& letters) {
        play.tap(field);
        finger::feed({.kind = WindowEvent::typed, .text = letters});
        finger::press(Key::enter);
        play.wait(0.1f);
    }
};
}  // namespace

TEST_F(DebugPanel, FieldsTakeNumbersOnly) {
    type("DebugCoins", "1a2.5-0");
    EXPECT_EQ(OtherData::totalMoney(), 1250);
    EXPECT_EQ(Play::words("DebugCoins/field"), "|");
    type("DebugGems", "2147483648");
    EXPECT_EQ(OtherData::gems(), 0);
    EXPECT_EQ(Play::words("DebugGems/field"), "2147483648|");
    for (auto [text, gems] : {std::pair{" +7 ", 7}, {"", 7}, {"8x", 7}, {"+-8", 7}, {"-3", 0}}) {
        setGems(text);
        EXPECT_EQ(OtherData::gems(), gems) << text;
    }
    finger::press(Key::debug);
    play.wait(1);
    EXPECT_FALSE(find("DebugPanel"));
}

TEST_F(DebugPanel, OpensEveryLevelAndItemOfEachBuiltStall) {
    for (auto* stall : stallsWithCheats()) {
        if (!stall->isBuilt()) continue;
        play.tap("UnlockAll" + stall->name + "Levels").tap("UnlockAll" + stall->name + "Items").wait(0.1f);
        auto& table = StallTable::of(stall->name);
        for (auto& level : table.levelScoreData.levelScoring) EXPECT_TRUE(level.unlock()) << stall->name;
        for (auto& item : table.upgradeItem) {
            EXPECT_TRUE(item.unlock()) << item.name;
            EXPECT_EQ(item.nextStep() == nullptr, stall->newer || item.upgradeStat.empty()) << item.name;
        }
    }
    auto& save = SaveData::gameData();
    auto& lastOfBreakfast = StallTable::of("Breakfast").levelScoreData.levelScoring.back();
    EXPECT_EQ(lastOfBreakfast.playerHighScore(), lastOfBreakfast.scoreStar3);
    EXPECT_EQ(StallTable::of("Kitchen").levelScoreData.levelScoring[0].playerHighScore(), 9999);
    EXPECT_EQ(save.kitchenData.unlockItem, std::ssize(StallTable::of("Kitchen").upgradeItem));
    EXPECT_TRUE(save.breakfastData.tutorialCakoi.done());
}

TEST_F(DebugPanel, ResetsWhatItNamesAndNoMore) {
    auto& save = SaveData::gameData();
    save.isIndianLock = save.isDimsumLock = false;
    play.tap("UnlockAllTutorials").tap("ResetDimsum").wait(0.1f);
    EXPECT_TRUE(save.isIndianLock && !save.isDimsumLock);
    EXPECT_TRUE(save.kitchenData.tutorialCookPot.done());
    EXPECT_FALSE(save.boutiqueData.tutorialBoutique.done());
    save.boutiqueData.tutorialBoutique.setDone(true);
    play.tap("DeleteBoutiqueTutorialGameData").wait(0.1f);
    EXPECT_FALSE(save.boutiqueData.tutorialBoutique.done());
}
