#pragma once

#include "foundation/singleton.h"
#include "foundation/views/view_controller.h"

enum class MobileAdsProvider { None, Mediation };
inline const Names& namesOf(MobileAdsProvider) {
    static const Names names{{"None", 0}, {"Mediation", 1}};
    return names;
}

// Shows ads. For a video that pays a reward, call watchVideo() in rewarded_video.h.
class MobileAdsManager : public Singleton<MobileAdsManager> {
public:
    // Each video ends with one closed or fail-to-load event. If the reward was earned, completed comes before closed.
    static inline Event<> rewardedVideoShownEvent, rewardedVideoCompletedEvent, rewardedVideoFailToLoadEvent,
        rewardedVideoClosedEvent;
    static inline Event<> interstitialAdFailToLoadEvent, interstitialAdClosedEvent;

    // None: there is never an ad of that kind.
    MobileAdsProvider interstitialAdsProvider = MobileAdsProvider::Mediation;
    MobileAdsProvider rewardedVideoProvider = MobileAdsProvider::Mediation;
    Ref<ViewController> waitingPanel;  // seen until the video ends; the music is silent meanwhile

    bool hasRewardedVideo() const;
    void showRewardedVideo();  // ignored while another one runs
    bool isLoadingRewardedVideo() const { return loading; }

    bool shouldShowInterstitial() const { return true; }
    bool hasInterstitial() const;
    void loadInterstitial();
    bool showInterstitial();  // false: none is ready

    void created() override;
    void started() override;
    static void describe(Type<MobileAdsManager>& type);

private:
    void setLoading(bool on);
    void end(Event<>& how);
    static void endInterstitial(Event<>& how);

    bool loading = false;
};
