/*
 * Sets the outcome of a local ad network by hand and checks what the ads manager then shows, pays
 * and reports. A test starts a Play at the main menu, picks an outcome, provider or key, asks for
 * an ad and lets game time pass before it reads its counters. The counters are locals raised by
 * lambdas hung on the manager's events.
 */
#include "devtools/play.h"
#include "engine/core/log.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/services/rewarded_video.h"

#include <gtest/gtest.h>

using Outcome = LocalAdNetwork::Outcome;

TEST(RewardedVideo, PaysOnceAndOnlyWhoHasSeenIt) {
    Play play{"MainMenu"};
    auto* ads = MobileAdsManager::the();
    int shown = 0, rewards = 0;
    MobileAdsManager::rewardedVideoShownEvent.add([&] { ++shown; });
    struct Case {
        Outcome outcome;
        int rewards;
    };
    // One manager goes through all seven outcomes in a row, so a flag left standing by one case
    // would spoil the next. Watched comes again at the end to prove that videos still pay after
    // the failures.
    for (auto [outcome, due] : {Case{Outcome::Watched, 1},
                                {Outcome::ClosedEarly, 0},
                                {Outcome::Fails, 0},
                                {Outcome::NoneLoaded, 0},
                                {Outcome::NeverAnswers, 0},
                                {Outcome::ClosedBeforeReward, 1},
                                {Outcome::Watched, 1}}) {
        play.phone.adNetwork.outcome = outcome;
        shown = rewards = 0;
        watchVideo(*ads, [&] { ++rewards; });
        watchVideo(*ads, [&] { ++rewards; });  // an impatient finger
        // Two requests give one showing, and that even for NoneLoaded, so the event tells of the
        // request being taken up and not of a video that played.
        EXPECT_EQ(shown, 1);
        EXPECT_TRUE(find("RewardedAdPanel")->child("view")->isActive());
        // The high limit is for NeverAnswers, where no reply ends the loading. The wait after it
        // lets a late or second reward arrive and be counted.
        play.waitUntil([&] { return !ads->isLoadingRewardedVideo(); }, 600).wait(5);
        EXPECT_EQ(rewards, due) << static_cast<int>(outcome);
        EXPECT_FALSE(find("RewardedAdPanel")->child("view")->isActive());
    }
}

TEST(RewardedVideo, CanBeAskedForAgainAfterAnotherAdWasInTheWay) {
    Play play{"MainMenu"};
    auto* ads = MobileAdsManager::the();
    int rewards = 0, closed = 0;
    MobileAdsManager::interstitialAdClosedEvent.add([&] { ++closed; });
    EXPECT_TRUE(ads->shouldShowInterstitial() && ads->showInterstitial());
    // The interstitial is still open, so this request pays nothing: after the second one below,
    // rewards is 1 and not 2.
    watchVideo(*ads, [&] { ++rewards; });
    play.wait(5);
    EXPECT_EQ(closed, 1);
    watchVideo(*ads, [&] { ++rewards; });
    play.wait(5);
    EXPECT_EQ(rewards, 1);
}

TEST(Ads, OneThatCannotBeLoadedIsTold) {
    Play play{"MainMenu"};
    int failures = 0;
    MobileAdsManager::interstitialAdFailToLoadEvent.add([&] { ++failures; });
    // failures is not set back between the rounds, so due is a running total.
    for (auto [outcome, due] : {std::pair{Outcome::Watched, 0}, {Outcome::NoneLoaded, 1}}) {
        play.phone.adNetwork.outcome = outcome;
        MobileAdsManager::the()->loadInterstitial();
        play.wait(5);
        EXPECT_EQ(failures, due);
    }
}

TEST(Ads, NoneComeWithoutAProvider) {
    Play play{"MainMenu"};
    auto* ads = MobileAdsManager::the();
    ads->rewardedVideoProvider = MobileAdsProvider::None;
    int rewards = 0;
    watchVideo(*ads, [&] { ++rewards; });
    play.wait(5);
    EXPECT_EQ(rewards, 0);
    EXPECT_FALSE(ads->hasRewardedVideo());
    EXPECT_TRUE(ads->hasInterstitial());
    ads->interstitialAdsProvider = MobileAdsProvider::None;
    EXPECT_FALSE(ads->showInterstitial());
}

TEST(Ads, AMistypedKeyIsTold) {
    Play play{"MainMenu"};
    int lines = 0;
    onReport([&](const std::string&) { ++lines; });
    for (auto [key, told] : {std::pair{"0123abcd", 0}, {"0123ABCD", 1}}) {
        play.phone.settings["adsKey"] = key;
        MobileAdsManager::the()->started();
        EXPECT_EQ(lines, told) << key;
    }
    // The handler holds a reference to lines and has to go before that local does.
    onReport({});
}
