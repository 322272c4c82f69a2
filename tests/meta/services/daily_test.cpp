/*
 * Moves the game's clock by hand to check what hangs on the date: login presents, the notice of a
 * new day and the free gem with its six hours of waiting. comeBack plays a return to the game,
 * taking the state through the save into a new Play, so what a test sees afterwards was really
 * stored. Gains are measured as the difference before and after the taps.
 */
#include "devtools/play.h"
#include "engine/ui/button.h"
#include "foundation/date_time.h"
#include "hud/gui_manager.h"
#include "meta/services/daily/daily_login.h"
#include "meta/services/daily/daily_refresh.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"

#include <gtest/gtest.h>

namespace {
// Noon keeps small shifts of hours or minutes on the same date. The text must be a readable date,
// since the result is used unchecked.
DateTime day(const char* text) { return *DateTimeHelper::read(std::string(text) + " 12:00:00"); }

struct Daily : testing::Test {
    Daily() { DateTimeHelper::setNow(day("2026-12-30")); }
    std::unique_ptr<Play> play;

    void comeBack(const char* date, int hours = 0) {
        // The clock moves first, so the new start sees the new date. The old Play must be gone
        // before make_unique runs, or two would exist at once; on the first call there is none and
        // nothing is saved.
        DateTimeHelper::setNow(day(date) + std::chrono::hours(hours));
        if (play) SaveData::save();
        play.reset();
        World::the().clear();
        SaveData::forget();
        play = std::make_unique<Play>("MainMenu");
    }
    // Taps it twice, as children do.
    float claim() {
        float before = OtherData::totalMoney();
        play->tap("Presents").wait(0.5f).tap("ClaimLogin").tap("ClaimLogin").wait(1).tap("Close").wait(0.5f);
        return OtherData::totalMoney() - before;
    }
};
}  // namespace

TEST_F(Daily, EachDayBringsItsPresentOnce) {
    struct Case {
        const char* date;
        float coins;
    };
    // Presents climb from 100 to 1000 over seven claims and then start again at 100. The days
    // missed before 2027-01-05 neither reset the row nor skip a step: 200 is followed by 300.
    for (auto [date, coins] : {Case{"2026-12-30", 100},
                               {"2026-12-31", 150},
                               {"2026-12-31", 0},
                               {"2027-01-01", 200},
                               {"2027-01-05", 300},
                               {"2027-01-05", 0},
                               {"2027-01-06", 400},
                               {"2027-01-07", 500},
                               {"2027-01-08", 1000},
                               {"2027-01-09", 100}}) {
        comeBack(date);
        EXPECT_EQ(claim(), coins) << date;
        EXPECT_EQ(find("LoginPanel"), nullptr);
    }
}

TEST_F(Daily, AClockThatWasWrongDoesNotLockThePresentsForYears) {
    comeBack("2030-06-01");
    EXPECT_EQ(claim(), 100);
    // An earlier date counts as a new day too. If just later dates counted, nothing would come
    // until 2030.
    comeBack("2026-12-30");
    EXPECT_EQ(claim(), 150);
}

TEST_F(Daily, AMissedPresentWaits) {
    comeBack("2026-12-30");
    comeBack("2026-12-31");
    EXPECT_EQ(claim(), 100 + 150);
}

TEST_F(Daily, MidnightOnTheMapIsNoticed) {
    comeBack("2026-12-30");
    claim();
    EXPECT_FALSE(find("new"));
    auto& refresh = *find<DailyRefresh>();
    // The test gives the refresh a sprite of its own, so that the amount can be read from it.
    refresh.progress = World::the().add("bar").add<Sprite>();
    DateTimeHelper::setNow(day("2026-12-30") + std::chrono::minutes(59));
    refresh.checkTime();
    DateTimeHelper::setNow(day("2026-12-31"));
    play->wait(30);
    // The bar shows the part of the hour gone by: 30 seconds after noon is 30/3600, about 0.008.
    // The new day itself is noticed between 30 and 61 seconds after the last check, so it is not
    // looked for in every frame.
    EXPECT_NEAR(refresh.progress->amount, 30 / 3600.f, 0.001f);
    EXPECT_FALSE(find("new"));
    play->wait(31);
    EXPECT_TRUE(find("new"));
}

TEST_F(Daily, AnEmptyTimerStartsANewDay) {
    comeBack("2026-12-30");
    claim();
    // On the same date a second claim would bring 0; with the timer emptied the next present, 150,
    // is due.
    GameDataPlayerPrefs::setString("_timer", "");
    comeBack("2026-12-30");
    EXPECT_EQ(claim(), 150);
}

TEST_F(Daily, AVideoBringsAGemEverySixHours) {
    comeBack("2026-12-30");
    auto gems = [&](const char* date, int hours) {
        DateTimeHelper::setNow(day(date) + std::chrono::hours(hours));
        int before = OtherData::gems();
        play->wait(0.1f).tap("GemFree").wait(1);
        // The question does not open while the wait still runs, so Yes is tapped only if it is
        // there and the gain stays 0.
        if (find("Yes")) play->tap("Yes").wait(5);
        return OtherData::gems() - before;
    };
    auto words = [] { return Play::words("countdown"); };
    EXPECT_EQ(words(), "Free");
    EXPECT_EQ(gems("2026-12-30", 0), 1);
    EXPECT_EQ(gems("2026-12-30", 5), 0);
    EXPECT_EQ(words(), "01:00:00");
    EXPECT_EQ(gems("2026-12-30", 6), 1);
    comeBack("2026-12-30", 7);
    EXPECT_EQ(gems("2026-12-30", 7), 0) << "after a restart too";
    play->phone.adNetwork.outcome = LocalAdNetwork::Outcome::ClosedEarly;
    EXPECT_EQ(gems("2026-12-31", 0), 0);
    play->phone.adNetwork.outcome = LocalAdNetwork::Outcome::Watched;
    EXPECT_EQ(gems("2026-12-31", 0), 1) << "a video that was left costs no time";
    GameDataPlayerPrefs::setString("GemFreeTime", "31.12.2026 12:00:00");
    // Makes the game read the changed text again. With the old time still in use, one hour after
    // the last gem would bring nothing.
    SaveData::loadCompletedEvent();
    EXPECT_EQ(gems("2026-12-31", 1), 1) << "unreadable counts as never";
    comeBack("2026-12-01");
    // The last gem now lies weeks ahead, yet the wait is held to its full six hours.
    EXPECT_EQ(words(), "06:00:00") << "the clock was set back";
}

TEST_F(Daily, TravellingChangesNoWait) {
    // Los Angeles is 16 hours behind Kuala Lumpur in December, so a wait reckoned in local time
    // would be far off. Two hours after the gem, four must be left, written the same way under a
    // German locale.
    setenv("TZ", "Asia/Kuala_Lumpur", true);
    tzset();
    comeBack("2026-12-05");
    play->wait(0.1f).tap("GemFree").wait(1).tap("Yes").wait(5);
    setenv("TZ", "America/Los_Angeles", true);
    tzset();
    setlocale(LC_ALL, "de_DE.UTF-8");
    comeBack("2026-12-05", 2);
    play->wait(0.1f);
    EXPECT_EQ(Play::words("countdown"), "04:00:00");
}
