#pragma once

#include "save/profile/progress.h"

// What players do, for two of the services that count it. Their reports know the events by name: never change one.

// The engine's own statistics.
class CustomAnalyticsManager {
public:
    static void sendLevelEndedEvent(const LevelEnd& level);  // of the first eight stalls
    static void sendPlayerCurrentTotalMoney(int coins);
    static void sendPlayerCurrentTotalGem(int gems);
    static void sendBuyGemPackageEvent(int gems);
    static void sendBuyCoinPackageEvent(int coins);
};

class AppAnalyticsLogEvent {
public:
    static void levelCompletedEvent(const std::string& stall, int level);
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
