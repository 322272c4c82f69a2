#include "foundation/date_time.h"
#include "save/game_data_player_prefs.h"
#include "save/profile/countdown_timer.h"

#include <cstdlib>
#include <ctime>

using Helper = DateTimeHelper;

static void playIn(const char* zone) {
    setenv("TZ", zone, true);
    tzset();
}
static DateTime at(double unix) { return Helper::convertUnixTimestampToDateTime(unix); }

TEST(DateTimes, TimestampsAreWholeSecondsRoundedDown) {
    EXPECT_EQ(Helper::convertDateTimeToUnixTimestamp(at(1.9)), 1);
    EXPECT_EQ(Helper::convertDateTimeToUnixTimestamp(at(-0.5)), -1);
    EXPECT_EQ(at(0), DateTime{});
    for (double broken : {1e300, -1e300, double(NAN)}) EXPECT_LE(std::abs(Helper::convertDateTimeToUnixTimestamp(at(broken))), 1e12);
}

TEST(DateTimes, ThePlayersCalendarIsWrittenAlikeEverywhere) {
    setlocale(LC_ALL, "de_DE.UTF-8");
    playIn("Asia/Kuala_Lumpur");
    Helper::setNow(at(1798729662));  // 2026-12-31 15:07:42 in Greenwich
    EXPECT_EQ(TimeManager::getDateInString(), "12/31/2026");
    EXPECT_EQ(TimeManager::getCurrentDateNow(), 12312026);
    EXPECT_EQ(TimeManager::getCurrentTimeNow(), "23:07:00");
    Helper::setNow(at(1798729662 + 3600));
    EXPECT_EQ(TimeManager::getCurrentDateNow(), 1012027);
}

TEST(DateTimes, TheSnackStallWasFreeWhenItOpened) {
    playIn("UTC");
    for (auto [unix, isFree] : {std::pair{1545307199, false}, {1545307200, true}, {1546300799, true}, {1546300800, false}}) {
        Helper::setNow(at(unix));
        GameDataPlayerPrefs::deleteAll();
        EXPECT_EQ(CountdownTimer::initialize(), isFree) << unix;
        EXPECT_EQ(GameDataPlayerPrefs::getString("EventCountdown", ""), "SnackLaunch");
    }
}
