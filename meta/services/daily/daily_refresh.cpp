#include "meta/services/daily/daily_refresh.h"

#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "foundation/date_time.h"
#include "save/game_data_player_prefs.h"

static constexpr auto dateKey = "_date", timerKey = "_timer";  // the day that was counted last, and at what time

// Before the map the save may not be there yet.
static bool isOnMap() { return World::the().scene() == "MainMenu"; }

// Of "14:07:00"; what can't be read counts as midnight.
static double secondsOfDay(const std::string& time) {
    auto moment = DateTimeHelper::read("1970-01-01 " + time);
    return moment ? DateTimeHelper::convertDateTimeToUnixTimestamp(*moment) : 0;
}

void DailyRefresh::created() {
    World::the().sceneLoaded.add(this, [this](const std::string&) { checkTime(); });
}

void DailyRefresh::update() {
    if (!isOnMap()) return;
    secondsLeft -= Time::delta();
    if (secondsLeft <= 0) checkTime();
    if (progress) progress->amount = static_cast<float>(secondsLeft / length());
}

// An earlier date is a new day too: a player whose clock was wrong must not wait for years.
void DailyRefresh::checkTime() {
    if (!isOnMap()) return;
    const int today = TimeManager::getCurrentDateNow(), counted = GameDataPlayerPrefs::getInt(dateKey, 0);
    const std::string timer = GameDataPlayerPrefs::getString(timerKey, "missing");
    if (timer.empty() || today != counted) {
        inform("A new day begins for the daily tasks and presents.");
        GameDataPlayerPrefs::setInt(dateKey, today);
        GameDataPlayerPrefs::setString(timerKey, TimeManager::getCurrentTimeNow());
        // "Standby": an older version counted the day, and was closed before it stored the date.
        if (timer != "Standby") newDayEvent();
    }
    configTimerSettings();
}

// The countdown began when the day was counted, and begins anew each time it runs out.
void DailyRefresh::configTimerSettings() {
    double began = secondsOfDay(GameDataPlayerPrefs::getString(timerKey, ""));
    double elapsed = std::max(0.0, secondsOfDay(TimeManager::getCurrentTimeNow()) - began);
    secondsLeft = length() - std::fmod(elapsed, length());
}

void DailyRefresh::describe(Type<DailyRefresh>& type) {
    type.field("hours", &DailyRefresh::hours, "from one look at the date to the next")
        .field("minutes", &DailyRefresh::minutes)
        .field("seconds", &DailyRefresh::seconds)
        .field("progress", &DailyRefresh::progress, "a bar that empties until the next look", {.optional = true});
}
