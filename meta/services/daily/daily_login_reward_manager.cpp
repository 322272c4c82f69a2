/*
 * Counts the days on which the game learns the server's time, and opens the wheel once for each.
 * countDay() runs when that time is known and stores the date, the day's number and an unclaimed
 * mark. The endless routine looks at that mark twice a second, and claimedDaily() clears the
 * offer.
 */
#include "meta/services/daily/daily_login_reward_manager.h"

#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/map/stall_entrance.h"
#include "meta/services/news/date_time_manager.h"
#include "save/game_data_player_prefs.h"

static constexpr auto lastLogin = "lastLoginDataTime", dailyClaimed = "dailyRewardClaimed", loggedIn = "dayLoggedIn";

int DailyLoginRewardManager::dayLoggedIn() { return std::clamp(GameDataPlayerPrefs::getInt(loggedIn, 1), 1, 7); }
// A missing entry reads as claimed, so there is no wheel until countDay() has written 0.
bool DailyLoginRewardManager::canSpin() { return GameDataPlayerPrefs::getInt(dailyClaimed, 1) == 0; }
void DailyLoginRewardManager::claimedDaily() { GameDataPlayerPrefs::setInt(dailyClaimed, 1); }

void DailyLoginRewardManager::created() {
    Loading::loadedEvent.add(this, [this](const std::string&) { wasOffered = false; });
    DateTimeManager::parsedEvent.add(this, &DailyLoginRewardManager::countDay);
}

Routine DailyLoginRewardManager::checkForDailyLoginReward() {
    for (;;) {
        bool canTurn = DateTimeManager::isParsed() && canSpin();
        // The exchange stands last, so the offer isn't used up while the map is busy.
        if (canTurn && StallEntrance::isFree() && !std::exchange(wasOffered, true))
            GUIManager::the().changePanel(spinningWheelPanel);
        button->setActive(canTurn);
        co_await seconds(0.5f);
    }
}

void DailyLoginRewardManager::countDay() {
    using namespace std::chrono;
    // Whole days are compared: 23:59 and 00:01 are two days, though minutes apart.
    auto today = floor<days>(DateTimeManager::currentDateTime());
    auto last = DateTimeHelper::read(GameDataPlayerPrefs::getString(lastLogin, ""));
    // The server's clock was wrong then: no reason to wait for years.
    if (last && floor<days>(*last) > today + days(1))
        return GameDataPlayerPrefs::setString(lastLogin, DateTimeHelper::write(today));
    if (last && today <= floor<days>(*last)) return;
    // 3 becomes 4, and 7 becomes 1. Without the key dayLoggedIn() would give 1 and the first day
    // would count as 2, hence the test.
    GameDataPlayerPrefs::setInt(loggedIn, GameDataPlayerPrefs::hasKey(loggedIn) ? dayLoggedIn() % 7 + 1 : 1);
    GameDataPlayerPrefs::setString(lastLogin, DateTimeHelper::write(today));
    GameDataPlayerPrefs::setInt(dailyClaimed, 0);
    wasOffered = false;
}

void DailyLoginRewardManager::describe(Type<DailyLoginRewardManager>& type) {
    type.field("spinningWheelPanel", &DailyLoginRewardManager::spinningWheelPanel)
        .field("button", &DailyLoginRewardManager::button, "back to the wheel; there while it can be turned");
}
