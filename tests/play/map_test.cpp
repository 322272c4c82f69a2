#include "devtools/play.h"
#include "engine/data/files.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/game.h"
#include "engine/platform/files.h"
#include "foundation/loading.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/map/shop_requirements.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

namespace {
bool isIn(const char* scene) { return World::the().scene() == scene && !Loading::isLoading(); }
std::string message() {
    auto* box = find<MessageBox>();
    return box && box->viewState() != ViewState::Closed ? box->textMessage->words : "";
}

void winLevels(const char* stall, int levels, bool allStars) {
    for (auto& row : StallTable::of(stall).levelScoreData.levelScoring)
        if (row.level <= levels) row.playerHighScore() = allStars ? row.scoreStar3 : row.scoreStar1;
}

// The game as it will be once that stall can be played.
void build(const std::string& levelList) {
    namespace fs = std::filesystem;
    static const fs::path shipped = assets::folder();
    fs::path folder = files::playerFolder() / "assets";
    fs::create_directories(folder / "scenes");
    auto link = [](const fs::path& from, const fs::path& to) {
        for (auto& entry : fs::directory_iterator(from))
            if (!fs::exists(to / entry.path().filename()))
                fs::create_symlink(entry.path(), to / entry.path().filename());
    };
    link(shipped, folder);
    link(shipped / "scenes", folder / "scenes");
    fs::copy_file(shipped / "scenes/LevelSelect.xml", folder / "scenes" / (levelList + ".xml"),
                  fs::copy_options::skip_existing);
    assets::setFolder(folder);
}
}  // namespace

TEST(Map, LeadsANewPlayerIntoTheFirstLevel) {
    Play play{"FirstScene"};
    play.wait(2).tap("English").waitUntil([] { return isIn("MainMenu"); }).wait(1);
    EXPECT_EQ(GameDataPlayerPrefs::getString("EventCountdown", ""), "SnackLaunch")
        << "every save that has seen the map has it";
    for (int taps = 0; taps < 20 && find("Next"); ++taps) play.tap("Next").wait(0.2f);
    EXPECT_TRUE(find("Hand"));
    play.tap("Kitchen").wait(1);
    EXPECT_FALSE(TutorialCore::tutorial);
    EXPECT_FALSE(find("Items")->get<Button>()->isInteractable());
    play.tap("Play").waitUntil([] { return isIn("LevelSelect"); }).wait(1);
    for (int taps = 0; taps < 20 && find("Next"); ++taps) play.tap("Next").wait(0.2f);
    play.tap("Level 1").wait(1).tap("Understood").wait(1).tap("Start").waitUntil([] { return isIn("CookingScene"); });
    EXPECT_TRUE(isIn("CookingScene"));
}

TEST(Map, CanBePlayedAfterALeftTutorial) {
    GameDataPlayerPrefs::setString("Language", "English");
    Play play{"FirstScene"};
    play.waitUntil([] { return isIn("MainMenu"); }).wait(1).tap("Next");
    ASSERT_TRUE(TutorialCore::tutorial);
    play.back().wait(1).tap("Stay").wait(1);
    EXPECT_TRUE(find("Next")) << "it goes on where it was";
    GUIManager::the().openScene("MainMenu");
    play.waitUntil([] { return isIn("MainMenu"); }).wait(1);
    EXPECT_FALSE(find("Next"));
    play.tap("Kitchen").wait(1).tap("Play").waitUntil([] { return isIn("LevelSelect"); });
    EXPECT_TRUE(isIn("LevelSelect"));
}

TEST(Map, CanBePlayedAfterTheGameWasClosedInATutorial) {
    GameDataPlayerPrefs::setString("Language", "English");
    {
        Play play{"FirstScene"};
        play.waitUntil([] { return isIn("MainMenu"); }).wait(1).tap("Next");
        game::leaving();
    }
    World::the().clear();
    SaveData::forget();
    TutorialCore::tutorial = false;  // as in every new run
    Play play{"FirstScene"};
    play.waitUntil([] { return isIn("MainMenu"); }).wait(1);
    EXPECT_FALSE(find("Next"));
    play.tap("Kitchen").wait(1);
    EXPECT_TRUE(find("Play"));
}

TEST(Map, SaysWhyAStallIsClosed) {
    Play play{"MainMenu"};
    auto reasonOf = [&](const char* stall) {
        play.tap(stall).wait(1);
        std::string reason = message();
        play.tap("Ok").wait(1);
        return reason;
    };
    EXPECT_EQ(reasonOf("Boutique"), "Complete a Kitchen level to play the Boutique.");
    EXPECT_EQ(reasonOf("Noodles"), "Complete all Grill levels to play Noodles.");
    EXPECT_EQ(reasonOf("Carnival"), "Carnival is still being built. It opens soon!");
    winLevels("Kitchen", 1, false);
    EXPECT_EQ(reasonOf("Breakfast"), "Complete all Kitchen levels to play Breakfast.");

    SaveData::gameData().isDimsumLock = SaveData::gameData().isBoutiqueLock = false;
    reasonOf("Dimsum");
    EXPECT_TRUE(SaveData::gameData().isDimsumLock) << "the later stalls close again";
    EXPECT_FALSE(SaveData::gameData().isBoutiqueLock);
}

TEST(Map, AFingerThatMovesItTapsNothing) {
    Play play{"MainMenu"};
    play.drag("Kitchen", "Boutique").wait(1).drag("Boutique", "Kitchen").wait(1);
    EXPECT_FALSE(GUIManager::the().panelOpened());
    EXPECT_EQ(message(), "");
}

TEST(Map, GemsOpenAStall) {
    build("BoutiqueLevelSelect");
    winLevels("Kitchen", 1, false);
    SaveData::gameData().gems = 4;
    Play play{"MainMenu"};
    play.tap("Boutique").wait(1);
    EXPECT_EQ(play.words("Open/number"), "5");
    play.tap("Open").wait(1);
    EXPECT_TRUE(SaveData::gameData().isBoutiqueLock);
    EXPECT_EQ(SaveData::gameData().gems, 4);
    GUIManager::the().closePanel();

    SaveData::gameData().gems = 5;
    play.wait(1).tap("Boutique").wait(1).tap("Open").wait(1);
    EXPECT_FALSE(SaveData::gameData().isBoutiqueLock);
    EXPECT_EQ(SaveData::gameData().gems, 0);
    EXPECT_EQ(find("Boutique")->get<Sprite>()->drawing, "stall-boutique");
    play.tap("Play").waitUntil([] { return isIn("BoutiqueLevelSelect"); });
    EXPECT_TRUE(isIn("BoutiqueLevelSelect"));
}

TEST(Map, AllStarsOfAStallOpenTheNext) {
    build("BoutiqueLevelSelect");
    build("BreakfastLevelSelect");
    winLevels("Kitchen", 30, true);
    auto& first = StallTable::of("Kitchen").levelScoreData.levelScoring[0];
    --first.playerHighScore();
    EXPECT_FALSE(ShopRequirements::checkUnlockRequirement()) << "one star is missing";
    first.playerHighScore() = first.scoreStar3;
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    Play play{"MainMenu"};
    auto comeAgain = [&] {
        GUIManager::the().openScene("MainMenu");
        play.wait(1).waitUntil([] { return isIn("MainMenu"); }).wait(1);
    };
    comeAgain();
    EXPECT_EQ(message(), "") << "not at the first visit of a run";
    comeAgain();
    EXPECT_EQ(message(), "You collected every star of the Kitchen. The Boutique and Breakfast are open!");
    EXPECT_EQ(find("Boutique")->get<Sprite>()->drawing, "stall-boutique");
    EXPECT_FALSE(SaveData::gameData().isBreakfastLock);
    EXPECT_TRUE(SaveData::gameData().isSarawakLock);
    comeAgain();
    EXPECT_EQ(message(), "");
}
