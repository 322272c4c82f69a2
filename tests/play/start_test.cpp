#include "devtools/play.h"
#include "engine/game.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/hud/gui_manager.h"
#include "save/profile/other_data.h"

#include <gtest/gtest.h>

static bool mapIsOpen() { return World::the().scene() == "MainMenu" && !Loading::isLoading(); }

TEST(Start, CoinsLanguageAndVolumeAreThereNextTime) {
    {
        Play play{"FirstScene"};
        play.wait(2).tap("Malay").waitUntil(mapIsOpen);
        ASSERT_TRUE(mapIsOpen());
        EXPECT_EQ(LocalizationManager::currentLanguage(), "Malay");
        GUIManager::the().updatePlayerTotalMoney(150, true);
        GUIManager::the().updatePlayerTotalMoney(30, false);
        play.wait(1).tap("MenuButton").wait(1).drag("Music", "music icon").tap("Quit").wait(1).tap("Leave");
        game::leaving();
    }
    float volume = GameDataPlayerPrefs::getFloat("BGM", -1);
    EXPECT_LT(volume, 0.2f);

    World::the().clear();
    SaveData::forget();
    LocalizationManager::changeLanguage("English");
    Play play{"FirstScene"};
    play.waitUntil(mapIsOpen);
    ASSERT_TRUE(mapIsOpen()) << "nobody is asked for the language twice";
    EXPECT_EQ(OtherData::totalMoney(), 120);
    EXPECT_EQ(find("moneyGeneral")->getBelow<Text>()->words, "120");
    EXPECT_EQ(LocalizationManager::currentLanguage(), "Malay");
    EXPECT_EQ(GameDataPlayerPrefs::getFloat("BGM", -1), volume);
}
