/*
 * Checks how moments turn into timestamps, calendar numbers and text, and back, under a foreign
 * locale and time zone. setNow fixes the clock that TimeManager and CountdownTimer read. Zone and
 * locale belong to the whole process and stay set after a test, so one that depends on them sets
 * its own.
 */
#include "foundation/date_time.h"
#include "save/countdown_timer.h"

#include <cstdlib>
#include <ctime>

using Helper = DateTimeHelper;

static void playIn(const char* zone) {
    setenv("TZ", zone, true);
    // Makes the C library take over the changed variable.
    tzset();
}
static DateTime at(double unix) { return Helper::convertUnixTimestampToDateTime(unix); }

TEST(DateTimes, TimestampsAreWholeSecondsRoundedDown) {
    EXPECT_EQ(Helper::convertDateTimeToUnixTimestamp(at(1.9)), 1);
    // Down, not towards zero: -0.5 becomes -1.
    EXPECT_EQ(Helper::convertDateTimeToUnixTimestamp(at(-0.5)), -1);
    EXPECT_EQ(at(0), DateTime{});
    // No integer can hold these, so the conversion has to limit them before it casts; the result
    // must stay within 1e12 seconds.
    for (double broken : {1e300, -1e300, double(NAN)})
        EXPECT_LE(std::abs(Helper::convertDateTimeToUnixTimestamp(at(broken))), 1e12);
}

TEST(DateTimes, ThePlayersCalendarIsWrittenAlikeEverywhere) {
    setlocale(LC_ALL, "de_DE.UTF-8");
    playIn("Asia/Kuala_Lumpur");
    Helper::setNow(at(1798729662));  // 2026-12-31 15:07:42 in Greenwich
    EXPECT_EQ(TimeManager::getDateInString(), "12/31/2026");
    // Month, day and year run together as one number. An hour later it is January there, and the
    // month's leading zero is lost: 1012027.
    EXPECT_EQ(TimeManager::getCurrentDateNow(), 12312026);
    EXPECT_EQ(TimeManager::getCurrentTimeNow(), "23:07:00");
    Helper::setNow(at(1798729662 + 3600));
    EXPECT_EQ(TimeManager::getCurrentDateNow(), 1012027);
}

TEST(DateTimes, AreReadAsTheyWereWrittenWhateverTheRegion) {
    setlocale(LC_ALL, "de_DE.UTF-8");
    for (double moment : {0.0, 1798729662.0, 1078012799.0}) {
        EXPECT_EQ(Helper::read(Helper::write(at(moment))), at(moment));
    }
    EXPECT_EQ(Helper::write(at(1798729662)), "12/31/2026 15:07:42");
    // A fraction of a second is read but dropped, as the equality with a whole second shows.
    for (auto same : {"2026-12-31 15:07:42", "2026-12-31T15:07:42", "2026/12/31 15:07:42", "2026-12-31 15:07:42.250",
                      "2026-12-31T15:07:42Z", "2026-12-31T15:07:42.250Z"})
        EXPECT_EQ(Helper::read(same), at(1798729662)) << same;
    EXPECT_EQ(Helper::read("2026-12-31T15:07Z"), Helper::read("2026-12-31 15:07:00"));
    EXPECT_EQ(Helper::read("12/31/2026"), Helper::read("2026-12-31 00:00:00"));
    // Day before month, a twelve-hour clock, a day that February lacks, hour 24 and times that
    // break off are refused, not guessed at.
    for (auto wrong : {"", "31/12/2026 15:07:42", "31.12.2026 15:07:42", "12/31/2026 3:07:42 PM", "2026-02-30",
                       "2026-12-31 24:00:00", "2026-12-31 15:07:42.", "2026-12-31 15:07:", "2026-12-31 15", "soon"})
        EXPECT_FALSE(Helper::read(wrong)) << wrong;
}

TEST(DateTimes, TheSnackStallWasFreeWhenItOpened) {
    playIn("UTC");
    // One second on either side of both edges: the start belongs to the free time, the end
    // doesn't.
    for (auto [unix, isFree] :
         {std::pair{1545307199, false}, {1545307200, true}, {1546300799, true}, {1546300800, false}}) {
        Helper::setNow(at(unix));
        EXPECT_EQ(CountdownTimer::isRunning(), isFree) << unix;
    }
}
