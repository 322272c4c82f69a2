#pragma once

#include "engine/scene/component.h"

// Passes on what play, the wallet and the shops tell to the services that count it (analytics_events.h).
class AppAnalyticsInitialize : public Component {
public:
    void created() override;
    void started() override;
};

// Tells the service that knows through which advertisement a player came. Its events go by tokens, which are settings
// named "EventToken_" and the event; one without a token is not told.
class AttributionEventTracker : public Component {
public:
    static void trackEvent(const std::string& event, double revenue = 0, const std::string& currency = "");
    static void trackIAPPackage(const std::string& productId);

    void created() override;
};
