/*
 * Sends the bus on its trip from the main menu and checks the price, the countdown and the gem,
 * also over a restart and with a clock that jumps. Hours pass by setNow(), while play.wait() gives
 * the screen the seconds to notice them. A restart is played by saving, leaving the block that
 * holds the first Play, clearing the world and forgetting the save in memory.
 */
#include "devtools/play.h"
#include "foundation/date_time.h"
#include "hud/gui_manager.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

namespace {
const DateTime start = DateTimeHelper::convertUnixTimestampToDateTime(1e9);
GameData& save() { return SaveData::gameData(); }
}  // namespace

TEST(GemTrip, BringsOneGemAlsoOverARestart) {
    DateTimeHelper::setNow(start);
    save().totalMoney = 2000;
    {
        Play play{"MainMenu"};
        play.wait(7).tap("bus").wait(1).tap("Go").wait(1);
        EXPECT_EQ(save().totalMoney, 0);
        EXPECT_EQ(play.words("time"), "04:00:00");
        play.tap("Close").wait(5);
        EXPECT_TRUE(find("sign"));
        // Must come before forget(): the second Play knows of the trip only through what is saved
        // here.
        SaveData::save();
    }
    World::the().clear();
    SaveData::forget();
    DateTimeHelper::setNow(start + std::chrono::hours(3));
    Play play{"MainMenu"};
    play.wait(8);
    EXPECT_TRUE(find("sign")) << "the bus is still away";
    DateTimeHelper::setNow(start + std::chrono::hours(4));
    // Exactly four hours after the start is enough; at three the sign was still up.
    play.wait(5).tap("bus").wait(1).tap("Collect").wait(0.1f);
    EXPECT_EQ(save().gems, 1);
    EXPECT_EQ(find("Collect"), nullptr);
    EXPECT_TRUE(find("Go")) << "the next trip";
    DateTimeHelper::setNow(start);
    play.wait(1);
    EXPECT_TRUE(find("Go")) << "the clock was put back: nothing more, nothing less";
    EXPECT_EQ(save().gems, 1);
}

TEST(GemTrip, AClockThatWasWrongCostsNoYears) {
    // The trip starts with a clock 9999 hours ahead. Once that is put right, the countdown reads
    // four hours again instead of more than a year.
    DateTimeHelper::setNow(start + std::chrono::hours(9999));
    save().totalMoney = 2000;
    {
        Play play{"MainMenu"};
        play.wait(7).tap("bus").wait(1).tap("Go").wait(5);
        DateTimeHelper::setNow(start);
        play.wait(1);
        EXPECT_EQ(play.words("time"), "04:00:00");
        DateTimeHelper::setNow(start + std::chrono::hours(4));
        play.wait(5);
        EXPECT_TRUE(find("Collect"));
        SaveData::save();
    }
    World::the().clear();
    SaveData::forget();
    // The clock goes back once more, behind the end of a trip that was already waiting to be
    // collected. Five hours later there must be one gem, neither none nor two.
    DateTimeHelper::setNow(start);
    Play play{"MainMenu"};
    play.wait(6);
    DateTimeHelper::setNow(start + std::chrono::hours(5));
    play.wait(7).tap("bus").wait(1).tap("Collect").wait(0.1f);
    EXPECT_EQ(save().gems, 1) << "it was not collected before the restart";
}

TEST(GemTrip, NeedsItsCoins) {
    // One coin short of the 2000: nothing is taken, no trip begins, and the panel about coins
    // opens instead.
    save().totalMoney = 1999;
    Play play{"MainMenu"};
    play.wait(7).tap("bus").wait(1).tap("Go").wait(1);
    EXPECT_EQ(save().totalMoney, 1999);
    EXPECT_EQ(save().busTime, 0);
    EXPECT_EQ(GUIManager::the().currentPanel, GUIManager::the().areyouSureCoins);
}
