#include "app/types.h"
#include "engine/game.h"
#include "engine/platform/services/services.h"
#include "engine/ui/button.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/typewriter.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

namespace {
struct Lesson {
    LocalServices phone;
    Lesson() {
        addAllTypes();
        for (auto name : {"KopiDispenser", "dalcaPot", "Ayam", "DeepFriedWok"}) World::the().add(name);
        GUIManager::the();
        game::frame(0.1);
        TutorialCore::tutorial = true;
    }
    // The first press only completes the words.
    void next() {
        for (int press = 0; press < 2; ++press) find("Next")->get<Button>()->fire();
    }
    bool talks() { return find("Overlay"); }
    bool showsHand() { return find("Hand"); }
};
}  // namespace

TEST(Tutorials, TalkUntilItIsThePlayersTurnAndGoOnWhenItIsDone) {
    Lesson lesson;
    TutorialCore::begin("DrinksTutorial", "drinks");
    for (int line = 0; line < 3; ++line) {
        EXPECT_FALSE(TutorialCore::canTouch);
        lesson.next();
    }
    EXPECT_TRUE(lesson.talks());
    EXPECT_EQ(TutorialCore::touchable, std::vector<std::string>{"KopiDispenser"});
    lesson.next();
    EXPECT_TRUE(TutorialCore::canTouch && lesson.showsHand() && !lesson.talks());

    TutorialCore::advance("DrinksTutorial", 1, 2, "drinks");
    EXPECT_TRUE(!TutorialCore::canTouch && !lesson.showsHand() && lesson.talks());
    lesson.next();
    TutorialCore::advance("DrinksTutorial", 2, 3, "drinks");
    for (int line = 0; line < 3; ++line) lesson.next();
    EXPECT_TRUE(TutorialCore::canTouch);
    TutorialCore::advance("DrinksTutorial", 3, 4, "drinks");
    EXPECT_TRUE(TutorialCore::tutorial);
    lesson.next();
    EXPECT_TRUE(TutorialCore::canTouch && !TutorialCore::tutorial && !lesson.talks());
    EXPECT_TRUE(SaveData::gameData().kitchenData.tutorialDrink.done());
}

TEST(Tutorials, TheHandWaitsForFoodThatHasToCook) {
    for (bool waits : {true, false}) {
        Lesson lesson;
        TutorialCore::handWaits = waits;
        TutorialCore::begin("PotTutorial", "pot");
        for (int line = 0; line < 4; ++line) lesson.next();
        TutorialCore::advance("PotTutorial", 1, 2, "pot");
        lesson.next();
        EXPECT_EQ(lesson.showsHand(), !waits);
        TutorialCore::foodDoneEvent();
        EXPECT_TRUE(lesson.showsHand());
        GUIManager::leavingSceneEvent();
    }
}

TEST(Tutorials, WhoReadsSlowlyIsShownTheFoodThatGotDoneMeanwhile) {
    Lesson lesson;
    TutorialCore::handWaits = true;
    TutorialCore::begin("AyamTutorial", "ayam");
    for (int line = 0; line < 3; ++line) lesson.next();
    TutorialCore::advance("AyamTutorial", 1, 2, "ayam");
    TutorialCore::foodDoneEvent();
    lesson.next();
    EXPECT_FALSE(lesson.showsHand());
    lesson.next();
    EXPECT_TRUE(lesson.showsHand());
}

TEST(Tutorials, OneThatWasLeftStartsOverInTheNextLevel) {
    Lesson lesson;
    TutorialCore::begin("DrinksTutorial", "drinks");
    lesson.next();
    GUIManager::leavingSceneEvent();
    EXPECT_TRUE(TutorialCore::canTouch && !TutorialCore::tutorial && !lesson.talks());
    TutorialCore::start("FirstTimeItem", "UpgradeItem");
    GUIManager::leavingSceneEvent();
    EXPECT_EQ(SaveData::gameData().curTutorial, "drinks") << "a menu's own is not told again";
    GameDataPlayerPrefs::setInt("DrinksTutorial", 4);  // its last words were still to be read
    TutorialCore::resetTutorial();
    EXPECT_FALSE(GameDataPlayerPrefs::hasKey("DrinksTutorial"));
    EXPECT_EQ(SaveData::gameData().curTutorial, "");

    SaveData::gameData().curTutorial = "burger";  // whose stall sees to it
    TutorialCore::resetTutorial();
    EXPECT_EQ(SaveData::gameData().curTutorial, "burger");
}

TEST(Tutorials, AnUnknownOneGivesTheTouchesBack) {
    Lesson lesson;
    TutorialCore::begin("NoTutorial", "nobody's");
    EXPECT_TRUE(TutorialCore::canTouch && !TutorialCore::tutorial);
}

TEST(Typewriter, TypesATextOut) {
    addAllTypes();
    auto& text = World::the().add("sign").add<Text>();
    text.words = "Sedap!";
    text.object().add<Typewriter>();
    game::frame(0.01);
    EXPECT_LT(text.shown, 3);
    for (int i = 0; i < 10; ++i) game::frame(0.02);
    EXPECT_EQ(text.shown, 6);
}
