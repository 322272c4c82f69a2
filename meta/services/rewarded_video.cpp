#include "meta/services/rewarded_video.h"

#include "engine/platform/services/services.h"

void watchVideo(const Mortal& owner, std::function<void()> reward) {
    Ads& ads = services().ads;
    auto forget = [who = &owner] {
        auto& video = services().ads.video;
        for (auto* event : {&video.completed, &video.closed, &video.failedToShow}) event->removeAllOf(who);
    };
    ads.video.completed.add(&owner, [forget, reward = std::move(reward)] {
        forget();
        reward();
    });
    ads.video.closed.add(&owner, forget);
    ads.video.failedToShow.add(&owner, forget);
    if (!ads.show(AdKind::RewardedVideo)) forget();
}
