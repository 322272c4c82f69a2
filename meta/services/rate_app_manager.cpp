/*
 * Decides from two stored preferences, a flag and a due time in Unix seconds, whether to ask for a
 * rating. Skipping moves the due time, and rating clears the flag.
 */
#include "meta/services/rate_app_manager.h"

#include "engine/core/numbers.h"
#include "foundation/date_time.h"
#include "hud/gui_manager.h"
#include "meta/services/setting.h"

static constexpr auto shouldPrompt = "ShouldPromptRateApp", nextPrompt = "NextPromptRateAppTime";
static constexpr double interval = 600;  // seconds

void RateAppManager::promptIn(double seconds) {
    services().preferences.setString(nextPrompt, toText(DateTimeHelper::unixNow() + seconds));
}

bool RateAppManager::shouldPromptRateApp() {
    auto& preferences = services().preferences;
    // Returning here sets no due time, so the first wait begins only once the store's page can be
    // opened.
    if (!services().browser.canOpen(setting("storePage")) || !preferences.getBool(shouldPrompt, true)) return false;
    auto time = toNumber(preferences.getString(nextPrompt, ""));
    // The first call finds no time, stores one and answers no: asked at 1000, it stores 1600, and
    // calls from 1600 on answer yes.
    if (!time) promptIn(interval);
    return time && DateTimeHelper::unixNow() >= *time;
}

void RateAppManager::showRatePanel() { GUIManager::the().changePanel(GUIManager::the().rateAppPanel); }

void RateAppManager::skip() {
    promptIn(interval);
    GUIManager::the().closePanel();
}

void RateAppManager::rate() {
    services().preferences.setBool(shouldPrompt, false);
    services().browser.open(setting("storePage"));
    GUIManager::the().closePanel();
}

void RateAppManager::resetRateAppTime() {
    services().preferences.setBool(shouldPrompt, true);
    promptIn(10);
}

void RateAppManager::describe(Type<RateAppManager>& type) {
    type.method("Skip", &RateAppManager::skip).method("Rate", &RateAppManager::rate);
}
