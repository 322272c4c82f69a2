/*
 * Builds the statistics events and hands them to services().analytics, marked with the service
 * they are for. The three classes share no state; they differ in how they form names and values.
 * Engine events carry their number in the name as well as in the values, App events use names
 * joined by underscores, and Social events describe a bought product. Stalls are looked up in
 * tables by their internal name, and one that isn't listed sends nothing.
 */
#include "meta/services/analytics_events.h"

#include "engine/core/log.h"
#include "engine/platform/services/services.h"

using Service = AnalyticsEvent::Service;
using Values = std::vector<std::pair<std::string, AnalyticsEvent::Value>>;

// Sends the name with the number behind it, and before that the plain name if asked.
static void sendCustom(const std::string& name, int number, const Values& values, bool alsoPlain = false) {
    // The plain name gathers all numbers under one event, while the numbered one tells them apart:
    // "Gem Package" with 35 is sent as "Gem Package 35".
    if (alsoPlain) services().analytics.send({Service::Engine, name, values});
    services().analytics.send({Service::Engine, name + " " + std::to_string(number), values});
}

void CustomAnalyticsManager::sendLevelStartedEvent(int level) {
    // The stall isn't part of this event, neither in the name nor in the values.
    sendCustom("Level Started", level, {{"level", level}});
}

void CustomAnalyticsManager::sendLevelEndedEvent(const LevelEnd& level) {
    // The Grill and the Noodles stall count as the Kitchen does.
    static const std::map<std::string, std::string> names{{"Kitchen", ""},
                                                          {"Grill", ""},
                                                          {"Noodles", ""},
                                                          {"Boutique", "Boutique"},
                                                          {"Breakfast", "Breakfast"},
                                                          {"MalaySnack", "Snack"},
                                                          {"Sarawak", "Sarawak"},
                                                          {"Burger", "Burger"}};
    auto found = names.find(level.stall);
    // Stalls missing from the table end here without an event. The empty string of the first three
    // is a real entry and goes on.
    if (found == names.end()) return;
    auto& stall = found->second;
    // The stall's name becomes part of the key: "levelBoutique" for the Boutique, plain "level"
    // for the Kitchen.
    Values values{{"level" + stall, level.level}, {"playTime", level.time}};
    // No stars means the level was failed, and then score and star are left out.
    if (level.stars) values.insert(values.end(), {{"score", level.score}, {"star", level.stars}});
    // Level 5 of the Boutique, won, sends "Boutique Level Completed" and then "Boutique Level
    // Completed 5". Lost in the Kitchen, it sends "Level Failed" and "Level Failed 5".
    sendCustom((stall.empty() ? "" : stall + " ") + (level.stars ? "Level Completed" : "Level Failed"), level.level,
               values, true);
}

void CustomAnalyticsManager::sendPlayerCurrentTotalMoney(int coins) {
    // The amount ends up in the name, so 1500 coins give "Player Current Total Money 1500" and
    // another amount gives another event.
    sendCustom("Player Current Total Money", coins, {{"coins", coins}});
}
void CustomAnalyticsManager::sendPlayerCurrentTotalGem(int gems) {
    sendCustom("Player Current Total Gem", gems, {{"gems", gems}});
}
void CustomAnalyticsManager::sendBuyGemPackageEvent(int gems) {
    sendCustom("Gem Package", gems, {{"gemPackage", gems}});
}
void CustomAnalyticsManager::sendBuyCoinPackageEvent(int coins) {
    sendCustom("Coin Package", coins, {{"coinPackage", coins}});
}

// The values are taken by copy and moved on, so callers can pass a list in braces or nothing at
// all.
static void log(const std::string& name, Values values = {}) {
    services().analytics.send({Service::App, name, std::move(values)});
}

namespace {
// How a stall appears in the App events. The key of the table is the internal name, which may
// differ: "MalaySnack" is reported as "Snack" and "NewNasiLemak" as "NasiLemak".
struct ReportedStall {
    std::string name;            // in the reports
    std::string olderParameter;  // empty: the older reports don't know the stall
};
}  // namespace

// The Grill, the Noodles stall and the Carnival have no event here.
static const std::map<std::string, ReportedStall> reportedStalls{
    {"Kitchen", {"Kitchen", "Level"}},
    {"Boutique", {"Boutique", "LevelBoutique"}},
    {"Breakfast", {"Breakfast", "LevelBreakfast"}},
    {"MalaySnack", {"Snack", "LevelSnack"}},
    {"Burger", {"Burger", "LevelBurger"}},
    {"Sarawak", {"Sarawak", "Level"}},
    {"Dimsum", {"Dimsum"}},
    {"Indian", {"Indian"}},
    {"LokLok", {"LokLok"}},
    {"Bakery", {"Bakery"}},
    {"Pizza", {"Pizza"}},
    {"NewNasiLemak", {"NasiLemak"}},
};

void AppAnalyticsLogEvent::levelCompletedEvent(const std::string& stall, int level) {
    auto found = reportedStalls.find(stall);
    if (found == reportedStalls.end()) return;
    auto& name = found->second.name;
    // Level 4 of "MalaySnack" becomes "Snack_Level_Completed" with "Level_Snack" = 4.
    log(name + "_Level_Completed", {{"Level_" + name, level}});
}

void AppAnalyticsLogEvent::olderLevelCompletedEvent(const std::string& stall, int level) {
    auto found = reportedStalls.find(stall);
    // Two reasons to send nothing: the stall isn't listed, or it has no older parameter, as with
    // Dimsum and those after it.
    if (found == reportedStalls.end() || found->second.olderParameter.empty()) return;
    // The event name is the same as in levelCompletedEvent; only the parameter differs,
    // "LevelSnack" instead of "Level_Snack". Kitchen and Sarawak share the parameter "Level" and
    // are told apart by the event name.
    log(found->second.name + "_Level_Completed", {{found->second.olderParameter, level}});
}

void AppAnalyticsLogEvent::socialLogInEvent() { log("Facebook_LogIn"); }
void AppAnalyticsLogEvent::dailyLoginEvent() { log("Daily_Login"); }
void AppAnalyticsLogEvent::watchAdsDoubleCoinsEvent() { log("Watch_Ads_Double_Coins"); }
void AppAnalyticsLogEvent::watchAdsFreeGemEvent() { log("Watch_Ads_Free_Gem"); }
void AppAnalyticsLogEvent::buyCoinsEvent(int coins) { log("Buy_Coins", {{"Coins", coins}}); }
void AppAnalyticsLogEvent::buyGemsEvent(int gems) { log("Buy_Gems", {{"Gems", gems}}); }
void AppAnalyticsLogEvent::playerCurrentTotalMoneys(int coins) {
    // Unlike the engine's event, this one keeps a fixed name and has the amount only as a
    // parameter.
    log("Player_Current_Total_Money", {{"TotalCoins", coins}});
}
void AppAnalyticsLogEvent::playerCurrentTotalGems(int gems) { log("Player_Current_Total_Gem", {{"TotalGems", gems}}); }

static void logPackage(const std::string& kind, const std::string& value, int size, const std::array<int, 7>& sizes) {
    // The size becomes part of the event name, so only sizes from the given list may pass. Another
    // size is reported as an error and no event is sent. A pack added to the store must therefore
    // be in gemPacks or coinPacks too.
    if (std::ranges::find(sizes, size) == sizes.end())
        return report("Wrong " + std::string(kind == "Gems" ? "gem" : "coin") + " package bought!");
    // A pack of 120 gems gives "Gems_120_Package" with "GemPackage" = 120.
    log(kind + "_" + std::to_string(size) + "_Package", {{value, size}});
}

void AppAnalyticsLogEvent::gemsPackageEvent(int gems) { logPackage("Gems", "GemPackage", gems, gemPacks); }
void AppAnalyticsLogEvent::coinsPackageEvent(int coins) { logPackage("Coins", "CoinPackage", coins, coinPacks); }

void SocialAnalytics::logPackagePurchases(const Product& product, const std::string& transactionId) {
    // One purchase makes two events. This one bears the product's title in its name and has price
    // and currency among its values.
    services().analytics.send({Service::Social,
                               product.title + " Purchases",
                               {{"Content ID", product.id},
                                {"Product Title", product.title},
                                {"Price", static_cast<float>(product.price)},
                                {"Currency", product.currency},
                                {"Description", product.description},
                                {"Transaction ID", transactionId}}});
    // The second has the same name for every product. Price and currency go as arguments of their
    // own after the values, and the price isn't turned into a float here.
    services().analytics.send({Service::Social,
                               "Purchase",
                               {{"Content ID", product.id},
                                {"Product Title", product.title},
                                {"Description", product.description},
                                {"Transaction ID", transactionId}},
                               product.price,
                               product.currency});
}
