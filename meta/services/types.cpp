/*
 * Registers the components of the services with the engine's type list, in one call. A new
 * component needs its header above and a line below.
 */
#include "meta/services/types.h"

#include "meta/services/audience_pixel.h"
#include "meta/services/daily/daily_login.h"
#include "meta/services/daily/daily_login_reward_manager.h"
#include "meta/services/daily/daily_refresh.h"
#include "meta/services/daily/gem_free.h"
#include "meta/services/daily/gift_behaviour.h"
#include "meta/services/daily/spinning_wheel.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/news/news_manager.h"
#include "meta/services/rate_app_manager.h"
#include "meta/services/shop/iap_button.h"
#include "meta/services/shop/purchase_records.h"
#include "meta/services/social_login.h"
#include "meta/services/statistics.h"

// The lines are in alphabetical order, which makes a missing or doubled one easy to spot.
// RewardItemFrame has no header under its own name here: it comes with one of the others, so
// removing an include that looks unused can break this list.
void addServiceTypes() {
    Types::add<AppAnalyticsInitialize>();
    Types::add<AttributionEventTracker>();
    Types::add<AudiencePixelManager>();
    Types::add<DailyLogin>();
    Types::add<DailyLoginRewardManager>();
    Types::add<DailyRefresh>();
    Types::add<GemFree>();
    Types::add<GiftBehaviour>();
    Types::add<IAPButton>();
    Types::add<MobileAdsManager>();
    Types::add<NewsManager>();
    Types::add<PurchaseTransactionRecordManager>();
    Types::add<RateAppManager>();
    Types::add<RewardItemFrame>();
    Types::add<SocialInitializer>();
    Types::add<SocialLoginButton>();
    Types::add<SpinningWheel>();
}
