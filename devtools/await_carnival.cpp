/*
 * Erases the event's stored setting and sets the clock before the refresh, then plays on until an
 * event is there that is no longer under way.
 */
#include "devtools/await_carnival.h"

#include "devtools/play.h"
#include "meta/services/daily/daily_login_reward_manager.h"
#include "meta/services/news/date_time_manager.h"
#include "meta/services/server/game_server.h"
#include "stall/carnival/client.h"

void awaitCarnival(Play& play) {
    using Service = carnival::CarnivalClient;
    play.phone.settings.erase(eventService.settingName);
    DateTimeManager::set(ServerCall::wallClock());
    DailyLoginRewardManager::claimedDaily();  // that clock brings the wheel too
    Service::the()->refresh();
    play.waitUntil([] { return Service::currentEvent() && !Service::currentEvent()->underWay; }, 1);
    // currentEvent() may give null, so it is asked again here.
    if (auto* event = Service::currentEvent()) event->setUpTable();
}
