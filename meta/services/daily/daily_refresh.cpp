#include "meta/services/daily/daily_refresh.h"

#include "engine/scene/world.h"
#include "foundation/date_time.h"
#include "save/game_data_player_prefs.h"

void DailyRefresh::created() {
    World::the().sceneLoaded.add(this, [this](const std::string&) { checkTime(); });
}

Routine DailyRefresh::watch() {
    for (;;) {
        co_await realSeconds(60);
        checkTime();
    }
}

// Any other date is a new day, an earlier one too: whose clock was wrong must not wait for years.
void DailyRefresh::checkTime() {
    if (World::the().scene() != "MainMenu") return;  // before it, the save may not be there yet
    int today = TimeManager::getCurrentDateNow();
    if (GameDataPlayerPrefs::getInt("_date", 0) == today) return;
    bool isCounted =
        GameDataPlayerPrefs::getString("_timer", "") == "Standby";  // by an older version, which then was closed
    GameDataPlayerPrefs::setInt("_date", today);
    GameDataPlayerPrefs::setString("_timer", TimeManager::getCurrentTimeNow());
    if (!isCounted) newDayEvent();
}
