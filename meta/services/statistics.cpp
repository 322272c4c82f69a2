/*
 * Passes events of the game on to the statistics services. One component forwards level results
 * and wallet changes to the analytics senders and switches collection on; the other turns ads,
 * sign-ins, purchases and power-ups into named attribution events. Those all go through
 * trackEvent, which looks up the token for the name and drops the event if there is none. Both
 * only listen, so the game's code needs no knowledge of them, except for the static calls that
 * others may make directly.
 */
#include "meta/services/statistics.h"

#include "engine/core/log.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/services/analytics_events.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/setting.h"
#include "meta/services/shop/packs.h"
#include "meta/services/shop/purchase_records.h"
#include "meta/services/social_login.h"

void AppAnalyticsInitialize::created() {
    progress::levelEnded.add(this, [](const LevelEnd& level) {
        CustomAnalyticsManager::sendLevelEndedEvent(level);
        // A level that ended without a star goes only to the custom statistics above.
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
    // Coins paid for with gems count as bought coins, but not as a coin package.
    GUIManager::coinsForGemsEvent.add(this, &AppAnalyticsLogEvent::buyCoinsEvent);
}

void AppAnalyticsInitialize::started() {
    // Collection is switched on only once the service reports status 0; with another status it is
    // left as it was.
    services().analytics.prepare([](int status) {
        if (status) return report("Statistics can't be sent: status " + std::to_string(status));
        inform("Statistics are being collected.");
        services().analytics.setCollecting(true);
    });
}

void AttributionEventTracker::created() {
    MobileAdsManager::rewardedVideoShownEvent.add(this, [] { trackEvent("WatchRewardedAds"); });
    SocialLoginButton::loginSucceededEvent.add(this, [] { trackEvent("SocialConnect"); });
    // Raised only for a transaction that is new to the save, so a purchase delivered twice is
    // counted once. It sends the revenue here; the package events below carry none, or the sum
    // would be counted again.
    PurchaseTransactionRecordManager::purchaseCompletedEvent.add(this, [](const Product& product) {
        trackEvent("InAppPurchase", product.price, product.currency);
        trackIAPPackage(product.id);
    });
    // The verb is copied into the inner function, which lives on as a listener after created() has
    // returned. "Use" gives "PowerUp_Use" and then the printed name of the type.
    auto track = [](const std::string& verb) {
        return [verb](PowerUpType type) { trackEvent("PowerUp_" + verb + valueType<PowerUpType>().print(&type)); };
    };
    PowerUpManager::purchasePowerUpEvent.add(this, track("Purchase"));
    PowerUpManager::usePowerUpEvent.add(this, track("Use"));
}

void AttributionEventTracker::trackEvent(const std::string& event, double revenue, const std::string& currency) {
    auto token = setting("EventToken_" + event);
    if (!token.empty()) services().analytics.send({AnalyticsEvent::Service::Attribution, token, {}, revenue, currency});
}

// Sends one event for the kind and one for the size. If 20 is a gem pack, "gems20" sends
// "PurchaseGems" and "PurchaseGemsPackage_20", while "gems20sale" sends only the first.
void AttributionEventTracker::trackIAPPackage(const std::string& productId) {
    auto names = [&](const char* kind) { return productId.find(kind) != productId.npos; };
    if (!names("gem") && !names("coin")) return;
    std::string event = names("gem") ? "PurchaseGems" : "PurchaseCoins";
    trackEvent(event);
    if (auto pack = packOf(productId); pack && !productId.ends_with("sale"))
        trackEvent(event + "Package_" + std::to_string(pack->amount));  // only at full price
}

void AttributionEventTracker::trackStallChoice(const std::string& stall, StallChoice choice) {
    using enum StallChoice;
    // Each StallChoice needs its entry: at() throws for one that is missing. The names are part of
    // the setting's key, as in "EventToken_Burger_BuyDessert", so a changed name no longer finds
    // its token.
    static const std::map<StallChoice, std::string> names{
        {KitchenUpgradeUsingGems, "KitchenUpgradeUsingGems"},
        {InteriorInstantUpgrade, "InteriorInstantUpgrade"},
        {BuyDessert, "BuyDessert"},
        {WatchAdsAddEarning, "WatchAdsAddEarning"},
        {DeclineWatchAdsAddEarning, "DeclineWatchAdsAddEarning"},
        {WatchAdsAddCustomers, "WatchAdsAddCustomers"},
        {DeclineWatchAdsAddCustomers, "DeclineWatchAdsAddCustomers"},
    };
    if (stall == "Burger") trackEvent("Burger_" + names.at(choice));
}
