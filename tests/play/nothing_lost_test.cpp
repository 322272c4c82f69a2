/*
 * Checks what is left of the player's progress when the game stops without warning. The Crash
 * tests change the save in memory, let some game time or an event pass, then drop the memory and
 * read the file again. Their fixture first brings the game to the main menu and finishes a save,
 * so that later reads show what the test itself caused to be written. The other tests start a
 * second copy beside a running one and push coins and gems to the top of their range.
 */
#include "devtools/known_stalls.h"
#include "devtools/play.h"
#include "engine/platform/files.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/progress.h"

#include <sys/wait.h>

namespace {

struct Crash : testing::Test {
    Play play{"FirstScene"};

    Crash() {
        GameDataPlayerPrefs::setString("Language", "English");
        GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
        knowTheNewStalls();
        SaveData::save();
        arriveIn("MainMenu");
    }
    void arriveIn(const std::string& scene) {
        play.waitUntil([&] { return World::the().scene() == scene && !Loading::isLoading(); }).wait(1);
        letTheDiskFinish();
    }
    // The game's clock is turned by hand, but the disk takes real time.
    static void letTheDiskFinish() { SaveData::save(); }
    // What never reached the disk is gone for the rest of the test too, since gameData() has to
    // load again after forget().
    static const GameData& afterRestart() {
        SaveData::forget();
        return SaveData::gameData();
    }
};

}  // namespace

TEST_F(Crash, AClaimedPresentIsInTheFile) {
    play.tap("Presents").wait(0.5f);
    // Settles whatever the first tap changed, so only the claim's own save can bring the 100 coins
    // into the file.
    letTheDiskFinish();
    play.tap("ClaimLogin");
    EXPECT_EQ(afterRestart().totalMoney, 100);
}

TEST_F(Crash, WhatCostsNothingIsInTheFileASecondLater) {
    SaveData::gameData().isBreakfastLock = false;
    play.wait(1.1f);
    EXPECT_FALSE(afterRestart().isBreakfastLock);
}

TEST_F(Crash, ARunningLevelIsSavedOnlyForAPurchaseAndAtItsEnd) {
    // These 5 gems are written by the save in arriveIn; spending 2 of them leaves the 3 expected
    // below.
    GUIManager::the().updatePlayerGems(5, true);
    GUIManager::the().openScene("CookingScene");
    arriveIn("CookingScene");
    SaveData::gameData().kitchenData.customerserve = 7;
    play.wait(3);
    EXPECT_EQ(afterRestart().kitchenData.customerserve, 0);

    GUIManager::the().buyWithGems(2);
    // Far shorter than the second that a free change may take, so the purchase itself must start
    // the save.
    play.wait(0.04f);
    EXPECT_EQ(afterRestart().gems, 3);

    SaveData::gameData().kitchenData.customerserve = 8;
    progress::levelEnded({"Kitchen"});
    play.wait(0.04f);
    EXPECT_EQ(afterRestart().kitchenData.customerserve, 8);
}

TEST_F(Crash, AWinThatAFullDiskRefusedIsInTheFileOnceThereIsRoom) {
    const std::filesystem::path obstacle = SaveData::path().string() + ".new";
    GUIManager::the().openScene("CookingScene");
    arriveIn("CookingScene");
    // A directory that isn't empty can't be opened for writing or replaced by a file, so saving
    // fails while it stands there.
    std::filesystem::create_directories(obstacle / "in the way");
    SaveData::gameData().kitchenData.customerserve = 8;
    progress::levelEnded({"Kitchen"});
    play.waitUntil(SaveData::hasFailed, 600);
    ASSERT_TRUE(SaveData::hasFailed());
    std::filesystem::remove_all(obstacle);
    play.waitUntil([] { return !SaveData::hasFailed(); }, 600);
    EXPECT_EQ(afterRestart().kitchenData.customerserve, 8);
}

TEST(SecondCopy, SaysThatTheGameRunsAndLeavesTheFileAlone) {
    ASSERT_TRUE(files::claimPlayerFolder());
    SaveData::save();
    const auto before = files::read(SaveData::path());
    const auto said = files::playerFolder() / "said.txt";
    // Without a display the second copy can't open a window. system() gives a wait status, from
    // which WEXITSTATUS takes the exit code.
    int status = std::system(("env -u DISPLAY -u WAYLAND_DISPLAY " BUILD_DIR "/gerai 2>" + said.string()).c_str());
    EXPECT_EQ(WEXITSTATUS(status), 1);
    EXPECT_TRUE(files::read(said)->starts_with("Gerai is already running."));
    EXPECT_EQ(files::read(SaveData::path()), before);
}

TEST(DamagedSave, AbsurdWealthNeverTurnsNegative) {
    SaveData::gameData().totalMoney = 3e38f;
    SaveData::gameData().gems = std::numeric_limits<int>::max();
    Play play{"MainMenu"};
    // 3e38 twice is more than a float holds, about 3.4e38, and one more gem would wrap the int.
    GUIManager::the().updatePlayerTotalMoney(3e38f, true);
    GUIManager::the().updatePlayerGems(1, true);
    play.wait(1);
    EXPECT_EQ(Play::words("moneyGeneral"), "2147483647");
    EXPECT_EQ(OtherData::gems(), std::numeric_limits<int>::max());
}
