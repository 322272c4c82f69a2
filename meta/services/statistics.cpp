#include "meta/services/statistics.h"

#include "engine/core/log.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/services/analytics_events.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/setting.h"
#include "meta/services/shop/packs.h"
#include "meta/services/shop/purchase_records.h"
#include "meta/services/social_login.h"
#include "save/hud/gui_manager.h"

void AppAnalyticsInitialize::created() {
    progress::levelEnded.add(this, [](const LevelEnd& level) {
        CustomAnalyticsManager::sendLevelEndedEvent(level);
        if (level.stars) AppAnalyticsLogEvent::levelCompletedEvent(level.stall, level.level);
    });
    GUIManager::totalMoneyEvent.add(this, [](int coins) {
        AppAnalyticsLogEvent::playerCurrentTotalMoneys(coins);
        CustomAnalyticsManager::sendPlayerCurrentTotalMoney(coins);
    });
    GUIManager::totalGemsEvent.add(this, [](int gems) {
        AppAnalyticsLogEvent::playerCurrentTotalGems(gems);
        CustomAnalyticsManager::sendPlayerCurrentTotalGem(gems);
    });
    GUIManager::gemPackBoughtEvent.add(this, [](int gems) {
        AppAnalyticsLogEvent::buyGemsEvent(gems);
        AppAnalyticsLogEvent::gemsPackageEvent(gems);
        CustomAnalyticsManager::sendBuyGemPackageEvent(gems);
    });
    GUIManager::coinPackBoughtEvent.add(this, [](int coins) {
        AppAnalyticsLogEvent::buyCoinsEvent(coins);
        AppAnalyticsLogEvent::coinsPackageEvent(coins);
        CustomAnalyticsManager::sendBuyCoinPackageEvent(coins);
    });
    GUIManager::coinsForGemsEvent.add(this, &AppAnalyticsLogEvent::buyCoinsEvent);
}

void AppAnalyticsInitialize::started() {
    services().analytics.prepare([](int status) {
        if (status) return report("Statistics can't be sent: status " + std::to_string(status));
        services().analytics.setCollecting(true);
    });
}

void AttributionEventTracker::created() {
    MobileAdsManager::rewardedVideoShownEvent.add(this, [] { trackEvent("WatchRewardedAds"); });
    SocialLoginButton::loginSucceededEvent.add(this, [] { trackEvent("SocialConnect"); });
    PurchaseTransactionRecordManager::purchaseCompletedEvent.add(this, [](const Product& product) {
        trackInAppPurchase(product.price, product.currency);
        trackIAPPackage(product.id);
    });
    auto type = [](PowerUpType power) {
        auto found = std::ranges::find(namesOf(power), static_cast<int>(power), &Names::value_type::second);
        return found == namesOf(power).end() ? "" : found->first;
    };
    PowerUpManager::purchasePowerUpEvent.add(this, [type](PowerUpType power) { trackEvent("PowerUp_Purchase" + type(power)); });
    PowerUpManager::usePowerUpEvent.add(this, [type](PowerUpType power) { trackEvent("PowerUp_Use" + type(power)); });
    auto track = [](const std::string& event) {
        return [event](PowerUpType type) { trackEvent(event + valueType<PowerUpType>().print(&type)); };
    };
    PowerUpManager::purchasePowerUpEvent.add(this, track("PowerUp_Purchase"));
    PowerUpManager::usePowerUpEvent.add(this, track("PowerUp_Use"));
}

static void track(const std::string& event, double revenue = 0, const std::string& currency = "") {
    auto token = setting("EventToken_" + event);
    if (!token.empty()) services().analytics.send({AnalyticsEvent::Service::Attribution, token, {}, revenue, currency});
}

void AttributionEventTracker::trackEvent(const std::string& event) { track(event); }
void AttributionEventTracker::trackInAppPurchase(double amount, const std::string& currency) { track("InAppPurchase", amount, currency); }

void AttributionEventTracker::trackIAPPackage(const std::string& productId) {
    auto pack = packOf(productId);
    if (!pack) return;
    std::string event = pack->kind == Pack::Kind::gems ? "PurchaseGems" : "PurchaseCoins";
    trackEvent(event);
    trackEvent(event + "Package_" + std::to_string(pack->amount));
}
