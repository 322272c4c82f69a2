/*
 * Stands between the game and the ad service: it passes requests on and turns the service's
 * callbacks into the game's own events. A rewarded video also holds the loading flag, the waiting
 * panel and the music, which are set when it starts and undone when it closes or fails.
 * Advertisements between scenes have no such state. A provider set to None switches off its kind.
 */
#include "meta/services/mobile_ads_manager.h"

#include "engine/core/log.h"
#include "engine/game.h"
#include "hud/volume_setting.h"
#include "meta/services/audience_pixel.h"
#include "meta/services/setting.h"

void MobileAdsManager::created() {
    game::backgrounded.add(this, [](bool away) { services().ads.setPaused(away); });
}

// A mistyped key would only show as ads that never come. The local network needs none.
static void checkIntegration(const std::string& key) {
    // An empty key passes. "12ab34cd" is accepted, while "12AB34CD" is reported for its capitals.
    if (!key.empty() && (key.size() != 8 || key.find_first_not_of("0123456789abcdef") != key.npos))
        report("The setting \"adsKey\" must be eight small hexadecimal digits.");
}

static void refreshSound() {
    // A scene may have no VolumeSetting, so the result is tested.
    if (auto* sound = find<VolumeSetting>()) sound->refreshSound();
}

void MobileAdsManager::started() {
    Ads& ads = services().ads;
    ads.start(setting("adsKey"));
    checkIntegration(setting("adsKey"));
    // Completion ends the waiting and announces the reward; the sound comes back in end(), when
    // the video is closed.
    ads.video.completed.add(this, [this] {
        inform("The video was watched to its end.");
        setLoading(false);
        rewardedVideoCompletedEvent();
    });
    ads.video.closed.add(this, [this] {
        inform("The video was closed.");
        end(rewardedVideoClosedEvent);
    });
    ads.video.failedToShow.add(this, [this] {
        inform("The video could not be shown.");
        end(rewardedVideoFailToLoadEvent);
    });
    // Both endings mean the same to the game, so they share a handler. Pointers are used so that
    // the handler is added to the service's own events, not to copies.
    for (auto* over : {&ads.interstitial.closed, &ads.interstitial.failedToShow})
        over->add(this, [] {
            inform("The advertisement between scenes is over.");
            endInterstitial(interstitialAdClosedEvent);
        });
    ads.interstitial.failedToLoad.add(this, [] {
        inform("There is no advertisement between scenes.");
        endInterstitial(interstitialAdFailToLoadEvent);
    });
}

bool MobileAdsManager::hasRewardedVideo() const {
    return rewardedVideoProvider != MobileAdsProvider::None && services().ads.has(AdKind::RewardedVideo);
}

void MobileAdsManager::showRewardedVideo() {
    // Answers at once with the failure event, so a caller that waits for an outcome gets one.
    if (rewardedVideoProvider == MobileAdsProvider::None) return rewardedVideoFailToLoadEvent();
    // The flag is tested first, so a second tap during a video doesn't reach the service. If the
    // service refuses, the music and the panel stay as they were.
    if (loading || !services().ads.show(AdKind::RewardedVideo)) return;
    setLoading(true);
    if (auto* sound = find<VolumeSetting>()) sound->muteMusic();
    AudiencePixel::onWatchAds();
    rewardedVideoShownEvent();
}

void MobileAdsManager::setLoading(bool on) {
    // Kept even without a panel, since showRewardedVideo() relies on it.
    loading = on;
    if (!waitingPanel) return;
    if (on)
        waitingPanel->show();
    else
        waitingPanel->closeImmediately();
}

void MobileAdsManager::end(Event<>& how) {
    // Cleared before the event goes out, so a listener may ask for another video right away.
    setLoading(false);
    refreshSound();
    how();
}

void MobileAdsManager::endInterstitial(Event<>& how) {
    // With no listener the sound is left as it is.
    if (how.count() > 0) refreshSound();
    how();
}

bool MobileAdsManager::hasInterstitial() const {
    return interstitialAdsProvider != MobileAdsProvider::None && services().ads.has(AdKind::Interstitial);
}

void MobileAdsManager::loadInterstitial() {
    if (interstitialAdsProvider != MobileAdsProvider::None) services().ads.load(AdKind::Interstitial);
}

// True when the service has accepted the request; how it ended is told later by the events.
bool MobileAdsManager::showInterstitial() { return hasInterstitial() && services().ads.show(AdKind::Interstitial); }

void MobileAdsManager::describe(Type<MobileAdsManager>& type) {
    type.field("interstitialAdsProvider", &MobileAdsManager::interstitialAdsProvider)
        .field("rewardedVideoProvider", &MobileAdsManager::rewardedVideoProvider)
        .field("waitingPanel", &MobileAdsManager::waitingPanel, "seen until the video ends");
}
