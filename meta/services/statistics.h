#pragma once

#include "engine/scene/component.h"

// Listens to levels, the wallet and the shops, and sends their events to the statistics services (analytics_events.h).
class AppAnalyticsInitialize : public Component {
public:
    void created() override;
    void started() override;
};

// What a player chooses in a stall's shops and on its result panel.
enum class StallChoice {
    KitchenUpgradeUsingGems,
    InteriorInstantUpgrade,
    BuyDessert,
    WatchAdsAddEarning,
    DeclineWatchAdsAddEarning,
    WatchAdsAddCustomers,
    DeclineWatchAdsAddCustomers,
};

// Sends events to the attribution service, which knows through which advertisement a player came. An event is sent as
// its token: the setting named "EventToken_" and the event. An event without a token is not sent.
class AttributionEventTracker : public Component {
public:
    static void trackEvent(const std::string& event, double revenue = 0, const std::string& currency = "");
    static void trackIAPPackage(const std::string& productId);
    // Every stall may call this; only the Burger stall's choices are sent.
    static void trackStallChoice(const std::string& stall, StallChoice choice);

    void created() override;
};
