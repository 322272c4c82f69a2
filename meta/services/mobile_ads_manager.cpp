#include "meta/services/mobile_ads_manager.h"

#include "engine/game.h"
#include "hud/volume_setting.h"
#include "meta/services/audience_pixel.h"
#include "meta/services/setting.h"

void MobileAdsManager::created() {
    game::backgrounded.add(this, [](bool away) { services().ads.setPaused(away); });
}

void MobileAdsManager::started() {
    Ads& ads = services().ads;
    ads.start(setting("adsKey"));
    ads.video.completed.add(this, [this] {
        setLoading(false);
        rewardedVideoCompletedEvent();
    });
    ads.video.closed.add(this, [this] { end(rewardedVideoClosedEvent); });
    ads.video.failedToShow.add(this, [this] { end(rewardedVideoFailToLoadEvent); });
    ads.interstitial.closed.add(this, [] { interstitialAdClosedEvent(); });
    ads.interstitial.failedToShow.add(this, [] { interstitialAdClosedEvent(); });
    ads.interstitial.failedToLoad.add(this, [] { interstitialAdFailToLoadEvent(); });
}

bool MobileAdsManager::hasRewardedVideo() const { return services().ads.has(AdKind::RewardedVideo); }

void MobileAdsManager::showRewardedVideo() {
    if (loading || !services().ads.show(AdKind::RewardedVideo)) return;
    setLoading(true);
    if (auto* sound = find<VolumeSetting>()) sound->muteMusic();
    AudiencePixel::onWatchAds();
    rewardedVideoShownEvent();
}

void MobileAdsManager::setLoading(bool on) {
    loading = on;
    if (waitingPanel) on ? waitingPanel->show() : waitingPanel->closeImmediately();
}

void MobileAdsManager::end(Event<>& how) {
    setLoading(false);
    if (auto* sound = find<VolumeSetting>()) sound->refreshSound();
    how();
}

bool MobileAdsManager::hasInterstitial() const { return services().ads.has(AdKind::Interstitial); }
void MobileAdsManager::loadInterstitial() { services().ads.load(AdKind::Interstitial); }
bool MobileAdsManager::showInterstitial() { return hasInterstitial() && services().ads.show(AdKind::Interstitial); }

void MobileAdsManager::describe(Type<MobileAdsManager>& type) {
    type.field("waitingPanel", &MobileAdsManager::waitingPanel, "seen until the video ends");
}
