/*
 * Checks when the map tells its announcements and when it counts them as told. A visit is played
 * by calling arrive(), firing the Next button until TutorialCore::tutorial is gone, and raising
 * leavingSceneEvent() to end it. The saved keys and totalstar decide what comes next, so the order
 * of the steps within a test matters.
 */
#include "meta/map/announcements.h"
#include "devtools/play.h"
#include "engine/draw/view.h"
#include "engine/ui/button.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

TEST(Announcements, ComeAgainUntilTheyAreHeardToTheEnd) {
    SaveData::gameData().kitchenData.totalstar = 1;
    Play play{"MainMenu"};
    auto next = [] { find("Next")->get<Button>()->fire(); };
    // The keys stand in the order in which the announcements come: each must be heard out before
    // arrive() moves on to the next.
    for (auto key : {"FirstTimePlaying", "NewStall_Burger", "NewStallRelease"}) {
        find<Announcements>()->arrive();
        next();
        play.wait(1);
        EXPECT_FALSE(GameDataPlayerPrefs::hasKey(key)) << "the game may be closed now";
        // Leaves in the middle, so that the following arrive() has to start the same announcement
        // again.
        GUIManager::leavingSceneEvent();
        find<Announcements>()->arrive();
        while (TutorialCore::tutorial) next();
        EXPECT_TRUE(GameDataPlayerPrefs::hasKey(key));
    }
}

TEST(Announcements, ComeOneAVisitAndNeverTwice) {
    Play play{"MainMenu"};
    auto& told = *find<Announcements>();
    // Tells whether anything was being said on arrival, then reads it to the end and leaves. Ten
    // presses at most keep a dialog that never ends from hanging the test.
    auto readsAll = [&] {
        bool talks = TutorialCore::tutorial;
        for (int i = 0; i < 10 && find("Next"); ++i) find("Next")->get<Button>()->fire();
        GUIManager::leavingSceneEvent();
        return talks;
    };
    told.arrive();
    EXPECT_TRUE(readsAll());
    EXPECT_TRUE(SaveData::gameData().kitchenData.tutorialMenu.done());
    told.arrive();
    EXPECT_FALSE(readsAll()) << "no other stall matters to who has won nothing yet";
    play.wait(0.1f);
    EXPECT_TRUE(told.playArrow->isActive());
    SaveData::gameData().kitchenData.totalstar = 1;
    GameDataPlayerPrefs::setInt("NewStall_Burger", 1);
    told.arrive();
    EXPECT_TRUE(readsAll());
    EXPECT_EQ(GameDataPlayerPrefs::getString("NewStallRelease", ""), "NewNasiLemak");
    told.arrive();
    EXPECT_FALSE(readsAll());

    Object& stall = World::the().add("Stall Pizza");
    // Far beyond the map's right edge, so the camera has to stop where that edge, 3088 / 2 pixels
    // from the middle, meets the right side of the screen.
    stall.position.x = 100;
    told.newStall = stall;
    told.arrive();
    play.wait(0.5f).swipe("Next", {300, 0}).wait(5);
    EXPECT_NEAR(view::toScreen({3088 / 2 / pixelsPerUnit, 0}).x, view::screen().x, 1)
        << "shown as far as the map reaches, whatever a finger does";
    EXPECT_TRUE(readsAll());
    told.arrive();
    EXPECT_FALSE(readsAll());
    play.wait(1).swipe("Carnival", {300, 0});
    EXPECT_GT(view::toScreen({3088 / 2 / pixelsPerUnit, 0}).x, view::screen().x + 100) << "the map can be moved again";
}
