/*
 * Takes the game from its first scene to the map and checks what a new start keeps: coins,
 * language and volume, or only the settings after starting over. A restart is imitated within one
 * process by clearing the world, forgetting the save in memory and building a new Play, so
 * whatever is found afterwards had to be read back. Further tests remove, damage or block the
 * saved file.
 */
#include "devtools/play.h"
#include "engine/game.h"
#include "engine/platform/files.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

// The scene's name alone is not enough, since loading may still be going on.
static bool mapIsOpen() { return World::the().scene() == "MainMenu" && !Loading::isLoading(); }
static std::string coinsShown() { return Play::words("moneyGeneral"); }

// Taps through whatever speech is open, and does nothing if there is none. It gives up after 20
// taps.
static void listen(Play& play) {
    for (int taps = 0; taps < 20 && find("Next"); ++taps) play.wait(0.2f).tap("Next");
}

TEST(Start, CoinsLanguageAndVolumeAreThereNextTime) {
    {
        Play play{"FirstScene"};
        play.wait(2).tap("Malay").waitUntil(mapIsOpen);
        ASSERT_TRUE(mapIsOpen());
        EXPECT_EQ(LocalizationManager::currentLanguage(), "Malay");
        listen(play);
        GUIManager::the().updatePlayerTotalMoney(150, true);
        // The flag tells earning from spending: 150 - 30 leaves the 120 expected after the
        // restart.
        GUIManager::the().updatePlayerTotalMoney(30, false);
        play.wait(1).tap("MenuButton").wait(1).drag("Music", "music icon").tap("Quit").wait(1).tap("Leave");
        game::leaving();
    }
    float volume = GameDataPlayerPrefs::getFloat("BGM", -1);
    EXPECT_LT(volume, 0.2f);

    World::the().clear();
    SaveData::forget();
    // Set to another language on purpose, so that Malay below can only come from the save.
    LocalizationManager::changeLanguage("English");
    Play play{"FirstScene"};
    play.waitUntil(mapIsOpen);
    ASSERT_TRUE(mapIsOpen()) << "nobody is asked for the language twice";
    EXPECT_EQ(OtherData::totalMoney(), 120);
    EXPECT_EQ(coinsShown(), "120");
    EXPECT_EQ(LocalizationManager::currentLanguage(), "Malay");
    EXPECT_EQ(GameDataPlayerPrefs::getFloat("BGM", -1), volume);
}

TEST(Start, StartingOverLeavesOnlySettings) {
    GameDataPlayerPrefs::setString("Language", "Malay");
    SaveData::gameData().totalMoney = 500;
    SaveData::setCloudOn(false);
    SaveData::save();
    Play play{"FirstScene"};
    play.waitUntil(mapIsOpen).wait(1);
    listen(play);
    EXPECT_EQ(coinsShown(), "500");
    // Changed after loading, so the reset has progress to clear besides the coins.
    StallTable::of("Kitchen").setLevel(20);
    play.tap("MenuButton").wait(0.5f).tap("Progress").wait(0.5f).tap("StartOver").waitUntil(mapIsOpen).wait(1);
    EXPECT_EQ(coinsShown(), "0");
    EXPECT_EQ(StallTable::of("Kitchen").level(), 0);
    EXPECT_FALSE(SaveData::cloudOn()) << "or the old progress would come back";
    EXPECT_FALSE(GUIManager::the().panelOpened());

    // Drops the copy in memory, so the language below is read from what the reset left on disk.
    SaveData::forget();
    EXPECT_EQ(GameDataPlayerPrefs::getString("Language", ""), "Malay") << "it is no progress";
}

TEST(Start, StartingOverCatchesUpWithWhoWentOnMeanwhile) {
    GameDataPlayerPrefs::setString("Language", "English");
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    Play play{"FirstScene"};
    play.waitUntil(mapIsOpen).wait(1);
    GUIManager::the().updatePlayerTotalMoney(500, true);
    GUIManager::the().resetSave();  // the cloud takes its time
    GUIManager::the().openScene("LevelSelect");
    // LevelSelect must be reached first, or mapIsOpen could still be true of the map just left.
    // After that the player does nothing more: the finished reset itself has to lead back.
    play.waitUntil([] { return World::the().scene() == "LevelSelect"; }).wait(1).waitUntil(mapIsOpen);
    EXPECT_TRUE(mapIsOpen());
    EXPECT_EQ(coinsShown(), "0");
}

TEST(Start, ALostOrDamagedFileComesBackFromTheCloud) {
    GameDataPlayerPrefs::setString("Language", "Malay");
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    {
        Play play{"FirstScene"};
        play.waitUntil(mapIsOpen);
        GUIManager::the().updatePlayerTotalMoney(500, true);
        game::leaving();
        // Gives the cloud time to receive the save before the file is taken away.
        play.wait(5);
    }
    // The first round has no file at all, the second has one that can't be read. Only the second
    // expects a message.
    for (bool isDamaged : {false, true}) {
        World::the().clear();
        SaveData::forget();
        LocalizationManager::changeLanguage("English");
        // True only if there was a file to remove, so this also proves that leaving the game wrote
        // one.
        ASSERT_TRUE(std::filesystem::remove(SaveData::path()));
        if (isDamaged) files::write(SaveData::path(), "this is no saved game");
        Play play{"FirstScene"};
        if (isDamaged) {
            play.wait(8);
            // The message is expected in Malay although English was set above, so the player's
            // language has to be known again before the box opens.
            EXPECT_EQ(Play::words("MessageBox/view/box/Message"),
                      LocalizationManager::localize("Message_SaveFromCloud", "Malay"));
            play.tap("Ok");
        }
        play.waitUntil(mapIsOpen).wait(1);
        EXPECT_EQ(coinsShown(), "500");
        // Writes the file anew, which the next round needs in order to remove it.
        game::leaving();
    }
}

TEST(Start, ABrokenFileIsToldBeforeANewBeginning) {
    files::write(SaveData::path(), "this is no saved game");
    Play play{"FirstScene"};
    play.wait(8);
    // Until the message is answered the game stays here; only then does it ask for a language, as
    // on a first start.
    EXPECT_EQ(World::the().scene(), "FirstScene");
    play.tap("Ok").wait(2).tap("English").waitUntil(mapIsOpen);
    EXPECT_TRUE(mapIsOpen());
}

TEST(Start, ThePlayerReadsThatNothingCanBeSaved) {
    GameDataPlayerPrefs::setString("Language", "English");
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    SaveData::save();
    SaveData::forget();
    // Puts a directory where a file ending in .new would go. As it holds another one, it can
    // neither be overwritten by a file nor removed like an empty directory. The settings are saved
    // before this, while saving still works.
    std::filesystem::create_directories(SaveData::path().string() + ".new/in the way");
    Play play{"FirstScene"};
    const std::string told = "MessageBox/view/box/Message";
    play.waitUntil(mapIsOpen).waitUntil([&] { return !Play::words(told).empty(); }, 600).wait(1);  // the disk is slow
    EXPECT_EQ(Play::words(told), LocalizationManager::localize("Message_SaveFailed"));
    play.tap("Ok").wait(5);
    // Five more seconds have passed with the disk still blocked, and the box has not opened again.
    EXPECT_EQ(find<MessageBox>()->viewState(), ViewState::Closed) << "once is enough";
}
