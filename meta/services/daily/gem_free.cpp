/*
 * Gives a gem for a video and then makes the player wait. The stored value is the time of the last
 * gem; the end of the wait is worked out from it at the start, after a save is loaded and after
 * each gem. The label and the tap both go by secondsLeft().
 */
#include "meta/services/daily/gem_free.h"

#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "meta/services/analytics_events.h"
#include "meta/services/rewarded_video.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

static constexpr auto key = "GemFreeTime";

void GemFree::created() { SaveData::loadCompletedEvent.add(this, &GemFree::updateNextGemAvailableTime); }

void GemFree::updateNextGemAvailableTime() {
    auto last = DateTimeHelper::read(GameDataPlayerPrefs::getString(key, ""));
    if (last && *last > DateTimeHelper::now()) {  // a wrong clock must not lock the gem for years
        last = DateTimeHelper::now();
        GameDataPlayerPrefs::setString(key, DateTimeHelper::write(*last));
    }
    // A gem taken at 10:00 is free again at 16:00. With no readable time the result is the clock's
    // zero point, long past, so the gem is free at once.
    nextGemAvailableTime = last ? *last + std::chrono::hours(6) : DateTime{};
}

double GemFree::secondsLeft() const {
    return std::chrono::duration<double>(nextGemAvailableTime - DateTimeHelper::now()).count();
}

void GemFree::update() {
    double left = secondsLeft();
    gemFreeText->words = left > 0 ? DateTimeHelper::countdown(left) : LocalizationManager::localize("Free");
}

void GemFree::addFreeGem() {
    if (secondsLeft() > 0) return;
    MessageBox::the().show(LocalizationManager::localize("Message_PromptFreeGem"), MessageBoxButtons::YesNo,
                           [self = Ref(this)](MessageBoxResult answer) {
                               // The question may be answered after this component is gone, so the
                               // Ref is tested before use.
                               if (self && answer == MessageBoxResult::Yes)
                                   watchVideo(*self, [self] { self->onGemVideoCompleted(); });
                           });
}

void GemFree::onGemVideoCompleted() {
    // Has to be stored first, because updateNextGemAvailableTime() reads the time back from there.
    GameDataPlayerPrefs::setString(key, DateTimeHelper::write(DateTimeHelper::now()));
    updateNextGemAvailableTime();
    GUIManager::the().updatePlayerGems(1, true);
    flyCoins(object().worldPosition(), "GemPoints", "gem", 1);
    AppAnalyticsLogEvent::watchAdsFreeGemEvent();
}

void GemFree::describe(Type<GemFree>& type) {
    type.field("gemFreeText", &GemFree::gemFreeText, "how long to wait").method("AddFreeGem", &GemFree::addFreeGem);
}
