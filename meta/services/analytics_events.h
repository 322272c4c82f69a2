#pragma once

#include "engine/platform/services/store.h"
#include "save/progress.h"

// The packs that the store sells.
inline constexpr std::array gemPacks{20, 35, 70, 120, 200, 400, 850};
inline constexpr std::array coinPacks{200, 500, 1000, 2000, 5000, 10000, 20000};

// The events for three statistics services. Their reports find an event by its name, so a name must never change.

// The engine's own statistics.
class CustomAnalyticsManager {
public:
    static void sendLevelStartedEvent(int level);
    static void sendLevelEndedEvent(const LevelEnd& level);  // of the first eight stalls
    static void sendPlayerCurrentTotalMoney(int coins);
    static void sendPlayerCurrentTotalGem(int gems);
    static void sendBuyGemPackageEvent(int gems);
    static void sendBuyCoinPackageEvent(int coins);
};

class AppAnalyticsLogEvent {
public:
    static void levelCompletedEvent(const std::string& stall, int level);
    // The same event with the parameter names of older reports; only the first six stalls have it.
    static void olderLevelCompletedEvent(const std::string& stall, int level);
    static void socialLogInEvent();
    static void dailyLoginEvent();
    static void watchAdsDoubleCoinsEvent();
    static void watchAdsFreeGemEvent();
    static void buyCoinsEvent(int coins);  // for money or for gems
    static void buyGemsEvent(int gems);
    static void gemsPackageEvent(int gems);
    static void coinsPackageEvent(int coins);
    static void playerCurrentTotalMoneys(int coins);
    static void playerCurrentTotalGems(int gems);
};

// The social network's statistics.
class SocialAnalytics {
public:
    static void logPackagePurchases(const Product& product, const std::string& transactionId);
};
