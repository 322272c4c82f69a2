#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"

// Moments that advertisers want to know of.
struct AudiencePixel {
    static inline Event<> onIAPPurchase, onWatchAds, onAppLogin;
};

// Sends a request to the advertisers' server at each such moment and when the game opens. The address says what
// happened. Without the setting "pixelAddress" nothing is sent.
class AudiencePixelManager : public Component {
public:
    void created() override;
    void started() override;

private:
    void send(const std::string& segment);
    Routine waitForRequest(std::string link);

    std::string mobileDeviceID;  // empty: not known yet, or the player does not want to be tracked
};
