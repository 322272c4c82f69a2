/*
 * Presses random buttons and map places under three seeds, 1 to 3, while random events change the
 * ads, the store, the clock and whether the game is in front. After each batch of presses it goes
 * back to the map, closes what is open and checks that time runs normally, the Kitchen's board
 * opens and nothing was reported. The names of the pressed things are gathered on the way, so that
 * a failure prints the path to it.
 */
#include "devtools/play.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/ui/button.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/map/map_button.h"
#include "meta/services/mobile_ads_manager.h"
#include "save/save_data.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

// Children press everything, at any time, and whatever the phone says to it.
struct Menus : testing::TestWithParam<int> {
    Play play{"MainMenu"};
    DateTime now = DateTimeHelper::now();
    std::string pressed, complaints;

    // The name is noted before the press, so that it is in the list even if the press fails.
    // whole() excludes its upper end, so one press in three is followed by only 0.1 seconds, which
    // lets presses overlap with running animations.
    void touch(const Object& thing) {
        pressed += thing.name() + ", ";
        finger::begin(picking::placeOf(thing));
        finger::end(picking::placeOf(thing));
        play.wait(dice::whole(0, 3) ? 0.7f : 0.1f);
    }
    // Disabled buttons are left out, but map buttons are taken as they are. With nothing to press,
    // time must still pass or the scene could not move on.
    void touchAnything() {
        std::vector<Object*> things;
        for (auto* button : World::the().all<Button>())
            if (button->isInteractable()) things.push_back(&button->object());
        for (auto* button : World::the().all<MapButton>()) things.push_back(&button->object());
        if (things.empty())
            play.wait(1);
        else
            touch(*things[dice::whole(0, things.size())]);
    }
    // Five of 40 numbers have a case, so about one turn in eight brings a surprise.
    void surprise() {
        switch (dice::whole(0, 40)) {
        case 0: play.back().wait(0.3f); break;
        case 1: play.phone.adNetwork.outcome = LocalAdNetwork::Outcome(dice::whole(0, 6)); break;
        case 2: play.phone.store.outcome = Store::Outcome(dice::whole(0, 4)); break;
        // The change adds up in now, and may set the clock back by as much as an hour.
        case 3: DateTimeHelper::setNow(now += std::chrono::minutes(dice::whole(-60, 720))); break;
        case 4: game::backgrounded(true), play.wait(0.1f), game::backgrounded(false); break;
        }
    }
    // A running video is waited for first, as it could open something after the closing is done.
    // The rounds repeat because closing one panel may bring up another.
    void closeWhatIsOpen() {
        play.waitUntil([] { return !MobileAdsManager::the()->isLoadingRewardedVideo(); }, 600).wait(1);
        for (int i = 0; i < 30; ++i)
            for (auto name : {"Ok", "No", "Close", "CloseInfo", "Next", "Stay", "Great"})
                if (find(name)) {
                    touch(*find(name));
                    play.wait(1);
                }
    }
};
INSTANTIATE_TEST_SUITE_P(Child, Menus, testing::Range(1, 4));

TEST_P(Menus, AlwaysLeadBackToTheMap) {
    // The seed comes before the first throw, so that a failing run can be repeated press by press.
    dice::seed(GetParam());
    onReport([&](const std::string& line) { complaints += line + "\n"; });
    SaveData::gameData().totalMoney = 3000;
    SaveData::gameData().gems = 40;
    for (auto& level : StallTable::of("Kitchen").levelScoreData.levelScoring) {
        level.unlock() = 1;
        level.playerHighScore() = level.scoreStar1;
    }
    // The list is emptied after each visit, so a failure names no presses from earlier ones.
    for (int visit = 0; visit < 12; ++visit, pressed.clear()) {
        for (int i = 0; i < 60; ++i) {
            touchAnything();
            surprise();
        }
        play.waitUntil([] { return !Loading::isLoading(); });
        GUIManager::the().openScene("MainMenu");
        play.waitUntil([] { return World::the().scene() == "MainMenu" && !Loading::isLoading(); });
        closeWhatIsOpen();
        EXPECT_EQ(Time::scale(), 1) << pressed;
        play.tap("Kitchen").wait(1);
        ASSERT_TRUE(find("Play")) << pressed;
        ASSERT_EQ(complaints, "") << pressed;
    }
}
