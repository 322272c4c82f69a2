#include "meta/services/types.h"

#include "meta/services/audience_pixel.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/rate_app_manager.h"
#include "meta/services/statistics.h"

void addServiceTypes() {
    Types::add<AppAnalyticsInitialize>();
    Types::add<AttributionEventTracker>();
    Types::add<AudiencePixelManager>();
    Types::add<MobileAdsManager>();
    Types::add<RateAppManager>();
}
