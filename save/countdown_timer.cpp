/*
 * Compares the present time with both ends as text, which works because the largest unit comes
 * first; the end is excluded.
 */
#include "save/countdown_timer.h"

#include "foundation/date_time.h"
#include "save/game_data_player_prefs.h"

void CountdownTimer::setCountdownName() { GameDataPlayerPrefs::setString("EventCountdown", "SnackLaunch"); }

bool CountdownTimer::isRunning() {
    auto now = TimeManager::write(DateTimeHelper::now(), "%Y-%m-%d %H:%M:%S");
    return now >= "2018-12-20 12:00:00" && now < "2019-01-01 00:00:00";
}
