/*
 * Ties a reward to a single video: the listeners are added before it starts, and the first of the
 * three events removes them all.
 */
#include "meta/services/rewarded_video.h"

#include "meta/services/mobile_ads_manager.h"

void watchVideo(const Mortal& owner, std::function<void()> reward) {
    auto* ads = MobileAdsManager::the();
    if (!ads || ads->isLoadingRewardedVideo()) return;
    auto forget = [who = &owner] {
        for (auto* event : {&MobileAdsManager::rewardedVideoCompletedEvent, &MobileAdsManager::rewardedVideoClosedEvent,
                            &MobileAdsManager::rewardedVideoFailToLoadEvent})
            event->removeAllOf(who);
    };
    MobileAdsManager::rewardedVideoCompletedEvent.add(&owner, [forget, reward = std::move(reward)] {
        forget();
        reward();
    });
    MobileAdsManager::rewardedVideoClosedEvent.add(&owner, forget);
    MobileAdsManager::rewardedVideoFailToLoadEvent.add(&owner, forget);
    ads->showRewardedVideo();
    // If no video has started, no event will come to remove the listeners, and they would pay this
    // reward for a later video.
    if (!ads->isLoadingRewardedVideo()) forget();
}
