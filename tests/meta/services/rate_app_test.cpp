/*
 * Checks when the player is asked to rate the game and what the answers lead to. asksAfter sets
 * the clock to a number of seconds after the fixture's start, not after the last call, and then
 * asks the manager. press opens the panel itself, whether or not it is due, and expects it to
 * close after one tap.
 */
#include "devtools/play.h"
#include "engine/input/picking.h"
#include "foundation/date_time.h"
#include "hud/gui_manager.h"
#include "meta/services/rate_app_manager.h"
#include "save/other_data.h"
#include "stall/engine/level/running_level.h"

#include <gtest/gtest.h>

struct RateApp : testing::Test {
    Play play{"MainMenu"};
    DateTime start = DateTimeHelper::now();

    bool asksAfter(int seconds) {
        DateTimeHelper::setNow(start + std::chrono::seconds(seconds));
        return RateAppManager::shouldPromptRateApp();
    }
    void press(const char* button) {
        RateAppManager::showRatePanel();
        play.wait(0.5f).tap(button).wait(0.5f);
        EXPECT_FALSE(GUIManager::the().panelOpened());
    }
};

TEST_F(RateApp, WaitsTenMinutesBetweenQuestionsAndStopsOnceRated) {
    // The first question just starts the ten minutes.
    EXPECT_FALSE(asksAfter(0)) << "never at the first win";
    EXPECT_FALSE(asksAfter(599));
    EXPECT_TRUE(asksAfter(600));
    press("Skip");
    // Skipping at 600 starts another ten minutes, so 1199 is too early and 1200 is not.
    EXPECT_FALSE(asksAfter(1199));
    EXPECT_TRUE(asksAfter(1200));
    SaveData::reset();
    press("Rate");
    EXPECT_EQ(play.phone.browser.opened.size(), 1u);
    EXPECT_FALSE(asksAfter(90'000));
    // Ten seconds after the refusal at 90'000 the answer is yes, so the reset clears both the
    // rating and the wait.
    RateAppManager::resetRateAppTime();
    EXPECT_TRUE(asksAfter(90'010));
}

TEST_F(RateApp, AsksOnlyWhereTheStoresPageCanBeOpened) {
    // Starts the ten minutes; otherwise the first no below would come from the wait and not from
    // the browser.
    asksAfter(0);
    play.phone.browser.isReal = true;  // a computer, which has no phone's store
    EXPECT_FALSE(asksAfter(600));
    play.phone.settings["storePage"] = "https://example.com/gerai";
    EXPECT_TRUE(asksAfter(600));
    play.phone.settings["storePage"] = "";
    EXPECT_FALSE(asksAfter(600));
}

TEST(RateAppAfterALevel, CanBeAnsweredOverTheResult) {
    Play play{"CookingScene", Level{2}};
    // A time long past makes the question due at the first result.
    play.phone.preferences.setString("NextPromptRateAppTime", "0");
    play.wait(8);  // until the goal has left
    OtherData::moneyCollect() = 500;
    RunningLevel::the()->endEvent();
    play.wait(4);
    // Sprites with the same drawing at the same place fall together in the set; another pose or
    // place would make a second entry.
    std::set<std::pair<std::string, float>> cooks;
    for (auto* one : World::the().all<Sprite>())
        if (one->drawing.starts_with("heroine-")) cooks.emplace(one->drawing, picking::placeOf(one->object()).x);
    EXPECT_EQ(cooks.size(), 1) << "she covers herself, or two of her are seen";
    play.tap("Rate").wait(1);
    EXPECT_EQ(play.phone.browser.opened.size(), 1u);
    EXPECT_FALSE(GUIManager::the().panelOpened());
}
