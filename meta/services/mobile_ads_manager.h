#pragma once

#include "foundation/singleton.h"
#include "foundation/views/view_controller.h"

// Ads. Videos that players watch for a reward are best asked for by watchVideo() in rewarded_video.h.
class MobileAdsManager : public Singleton<MobileAdsManager> {
public:
    // Each video ends with one closed or fail-to-load; who has earned the reward hears completed before closed.
    static inline Event<> rewardedVideoShownEvent, rewardedVideoCompletedEvent, rewardedVideoFailToLoadEvent,
        rewardedVideoClosedEvent;
    static inline Event<> interstitialAdFailToLoadEvent, interstitialAdClosedEvent;

    Ref<ViewController> waitingPanel;  // seen until the video ends; the music is silent meanwhile

    bool hasRewardedVideo() const;
    void showRewardedVideo();  // ignored while another one runs
    bool isLoadingRewardedVideo() const { return loading; }

    bool hasInterstitial() const;
    void loadInterstitial();
    bool showInterstitial();  // false: none is ready

    void created() override;
    void started() override;
    static void describe(Type<MobileAdsManager>& type);

private:
    void setLoading(bool on);
    void end(Event<>& how);

    bool loading = false;
};
