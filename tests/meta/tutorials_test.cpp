/*
 * Leads tutorials by hand through TutorialCore: words that block touches, turns in which the
 * player may touch only what is asked for, and a hand that points at it. Lesson builds a bare
 * world with the objects the lessons name, and the tests report taps and drops straight to
 * TutorialCore. The current tutorial and its step are shared static state and also saved, so the
 * tests check what remains after a lesson ends, is left or is reset.
 */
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
// Stands in for food on the fire: it is done when the test says so, not after a cooking time.
struct Slow : Awaited {
    bool ready = false;
    bool isReady() const override { return ready; }
};

struct Lesson {
    LocalServices phone;
    Lesson() {
        addAllTypes();
        // These must exist before a lesson begins, as the tests look them up by name and use the
        // result unchecked.
        for (auto name : {"KopiDispenser", "Guest", "Ayam", "Plate", "TehDispenser"}) World::the().add(name);
        fryer = World::the().add("DeepFriedWok").add<Slow>();
        GUIManager::the();
        game::frame(0.1);
    }
    // The first press only completes the words.
    void next() {
        for (int press = 0; press < 2; ++press) find("Next")->get<Button>()->fire();
    }
    void tap(const char* name) { TutorialCore::tapped(*find(name)); }
    bool talks() { return find("Overlay"); }
    bool showsHand() {
        // A frame goes by first, so that the hand can appear or vanish before it is looked for.
        // Each question therefore moves the game on by 0.1 seconds.
        game::frame(0.1);
        return find("Hand");
    }
    Ref<Slow> fryer;
};
}  // namespace

TEST(Tutorials, TalkUntilItIsThePlayersTurnAndGoOnWhenItIsDone) {
    Lesson lesson;
    TutorialCore::begin("drinks");
    EXPECT_FALSE(TutorialCore::canTouch);
    // The lesson opens with two lines of words, and only after the second may the player touch
    // anything.
    lesson.next();
    EXPECT_TRUE(lesson.talks());
    lesson.next();
    EXPECT_TRUE(TutorialCore::canTouch && lesson.showsHand() && !lesson.talks());
    EXPECT_TRUE(TutorialCore::allowsTouch(*find("KopiDispenser")));
    EXPECT_FALSE(TutorialCore::allowsTouch(*find("Ayam")));

    // Doing what was asked ends the turn: touches are blocked again and the next words appear.
    lesson.tap("KopiDispenser");
    EXPECT_TRUE(!TutorialCore::canTouch && !lesson.showsHand() && lesson.talks());
    lesson.next();
    lesson.tap("KopiDispenser");
    lesson.next();
    // The third turn asks for a drag, so this tap must leave the saved step at 3. Only dropped()
    // moves on.
    lesson.tap("KopiDispenser");
    EXPECT_EQ(GameDataPlayerPrefs::getInt("DrinksTutorial", 0), 3) << "a tap is no drag";
    EXPECT_FALSE(TutorialCore::allowsDrop(*find("Plate")));
    TutorialCore::dropped();
    // After the drop the tutorial still counts as running until its last words have been read.
    EXPECT_TRUE(TutorialCore::tutorial);
    lesson.next();
    EXPECT_TRUE(TutorialCore::canTouch && !TutorialCore::tutorial && !lesson.talks());
    EXPECT_TRUE(SaveData::gameData().kitchenData.tutorialDrink.done());
}

TEST(Tutorials, ThoseOfBreakfastDontStopThePlayBetweenTheirFirstAndLastLine) {
    Lesson lesson;
    TutorialCore::begin("tehTarik");
    lesson.next();
    // The three taps follow each other without words or blocked touches in between; the closing
    // line comes only with the drop.
    for (int tap = 0; tap < 3; ++tap) {
        EXPECT_TRUE(TutorialCore::canTouch && !lesson.talks());
        lesson.tap("TehDispenser");
    }
    TutorialCore::dropped();
    EXPECT_TRUE(lesson.talks());
}

TEST(Tutorials, TheHandWaitsForFoodThatHasToCook) {
    Lesson lesson;
    for (bool waits : {true, false}) {
        lesson.fryer->ready = false;
        // handWaits is static and outlives a lesson, so both passes set it. If true, the hand
        // stays away until the food is ready; if false, it shows at once.
        TutorialCore::handWaits = waits;
        TutorialCore::begin("ayam");
        for (int line = 0; line < 2; ++line) lesson.next();
        lesson.tap("Ayam");
        lesson.next();
        EXPECT_EQ(lesson.showsHand(), !waits);
        lesson.fryer->ready = true;
        EXPECT_TRUE(lesson.showsHand());
        // Ends the lesson half way, so that the second pass can begin it afresh.
        GUIManager::leavingSceneEvent();
    }
}

TEST(Tutorials, WhoReadsSlowlyIsShownTheFoodThatGotDoneMeanwhile) {
    Lesson lesson;
    TutorialCore::begin("ayam");
    for (int line = 0; line < 2; ++line) lesson.next();
    lesson.tap("Ayam");
    // The food gets done while the words are still open. The hand must stay hidden until they are
    // read, then show without waiting for the food again.
    lesson.fryer->ready = true;
    EXPECT_FALSE(lesson.showsHand());
    lesson.next();
    EXPECT_TRUE(lesson.showsHand());
}

TEST(Tutorials, OneThatWasLeftStartsOverInTheNextLevel) {
    Lesson lesson;
    TutorialCore::begin("drinks");
    lesson.next();
    GUIManager::leavingSceneEvent();
    EXPECT_TRUE(TutorialCore::canTouch && !TutorialCore::tutorial && !lesson.talks());
    TutorialCore::start("FirstTimeItem", "UpgradeItem");
    GUIManager::leavingSceneEvent();
    // Leaving the drinks lesson noted its name for the next level, and leaving a menu's tutorial
    // must not overwrite that.
    EXPECT_EQ(SaveData::gameData().curTutorial, "drinks") << "a menu's own is not told again";
    GameDataPlayerPrefs::setInt("DrinksTutorial", 4);  // its last words were still to be read
    TutorialCore::resetTutorial();
    EXPECT_FALSE(GameDataPlayerPrefs::hasKey("DrinksTutorial"));
    EXPECT_EQ(SaveData::gameData().curTutorial, "");

    // A name that no tutorial has is left alone by the reset, where a known one is cleared
    // together with its saved step.
    SaveData::gameData().curTutorial = "of another version";
    TutorialCore::resetTutorial();
    EXPECT_EQ(SaveData::gameData().curTutorial, "of another version");
}

TEST(Tutorials, AnUnknownOneGivesTheTouchesBack) {
    Lesson lesson;
    // With no lines to play there would be no turn to end the block, so begin must leave touches
    // allowed.
    TutorialCore::begin("nobody's");
    EXPECT_TRUE(TutorialCore::canTouch && !TutorialCore::tutorial);
}

TEST(Typewriter, TypesATextOut) {
    addAllTypes();
    auto& text = World::the().add("sign").add<Text>();
    text.words = "Sedap!";
    text.object().add<Typewriter>();
    game::frame(0.01);
    EXPECT_LT(text.shown, 3);
    // Ten frames of 0.02 seconds are enough for all six letters, and the count must then stop at
    // the length of the text.
    for (int i = 0; i < 10; ++i) game::frame(0.02);
    EXPECT_EQ(text.shown, 6);
}
