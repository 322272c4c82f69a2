/*
 * Checks which analytics events, attribution tokens and pixel requests leave the game for what a
 * player does. The fixture starts a game in the main menu whose phone records what is sent; sentBy
 * clears that record, runs one action and turns the recorded events into text, so one expectation
 * fixes names, values and order together. Pixels go out over HTTP instead, so their test does
 * without the fixture and collects request lines from a small server of its own.
 */
#include "meta/services/statistics.h"
#include "app/types.h"
#include "devtools/play.h"
#include "engine/core/numbers.h"
#include "engine/game.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/services/analytics_events.h"
#include "meta/services/audience_pixel.h"
#include "meta/services/mobile_ads_manager.h"
#include "save/progress.h"
#include "tests/engine/tiny_server.h"

#include <gtest/gtest.h>

#include <mutex>

namespace {
using Strings = std::vector<std::string>;

// "Level Completed 3: level=3 playTime=60.5"
std::string written(const AnalyticsEvent& event) {
    std::string text = event.name;
    for (auto& [name, value] : event.values) {
        // The text is as long as the name only before the first value, so that one follows a colon
        // and later ones a space. An event without values stays its bare name, which is how the
        // tokens further down are compared.
        text += (text.size() == event.name.size() ? ": " : " ") + name + "=";
        std::visit(
            [&](auto& plain) {
                // decltype(plain) is a reference, and is_arithmetic is false for references, so
                // the reference has to be stripped first. Otherwise numbers would take the branch
                // for strings.
                if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(plain)>>)
                    text += toText(plain);
                else
                    text += plain;
            },
            value);
    }
    return text;
}

struct Statistics : testing::Test {
    Play play{"MainMenu"};
    Strings sentBy(const std::function<void()>& act) {
        auto& sent = play.phone.analytics.sent;
        // Drops what the start of the game or an earlier call has sent, so the result holds the
        // events of act alone, in the order they went out.
        sent.clear();
        act();
        Strings texts;
        for (auto& event : sent) texts.push_back(written(event));
        return texts;
    }
};
}  // namespace

TEST_F(Statistics, KnowEveryLevel) {
    struct Case {
        // Filled by position: stall, level, score, stars, play time. In the first case 120 comes
        // out as score, 2 as star and 60.5 as playTime.
        LevelEnd end;
        Strings sent;
    };
    // Zero stars mean a failed level, reported without score and stars. The expected order is the
    // general event, the one with the level in its name, then the stall's own if it has one:
    // Noodles has none, NewNasiLemak has nothing else, and Carnival and Dimsum stay silent whether
    // won or lost.
    for (auto& [end, sent] :
         {Case{{"Kitchen", 3, 120, 2, 60.5f},
               {"Level Completed: level=3 playTime=60.5 score=120 star=2",
                "Level Completed 3: level=3 playTime=60.5 score=120 star=2",
                "Kitchen_Level_Completed: Level_Kitchen=3"}},
          Case{{"Grill", 1, 5, 0, 9}, {"Level Failed: level=1 playTime=9", "Level Failed 1: level=1 playTime=9"}},
          Case{{"Noodles", 1, 5, 1, 9},
               {"Level Completed: level=1 playTime=9 score=5 star=1",
                "Level Completed 1: level=1 playTime=9 score=5 star=1"}},
          Case{{"MalaySnack", 1, 5, 1, 9},
               {"Snack Level Completed: levelSnack=1 playTime=9 score=5 star=1",
                "Snack Level Completed 1: levelSnack=1 playTime=9 score=5 star=1",
                "Snack_Level_Completed: Level_Snack=1"}},
          Case{{"NewNasiLemak", 7, 5, 3, 9}, {"NasiLemak_Level_Completed: Level_NasiLemak=7"}},
          Case{{"Carnival", 7, 5, 3, 9}, {}}, Case{{"Dimsum", 7, 5, 0, 9}, {}}})
        EXPECT_EQ(sentBy([&, end = end] { progress::levelEnded(end); }), sent);
    EXPECT_EQ(sentBy([] { CustomAnalyticsManager::sendLevelStartedEvent(4); }), Strings{"Level Started 4: level=4"});
    // The older event spells its value LevelSnack, where the table above has Level_Snack. The two
    // spellings are expected to stay apart.
    EXPECT_EQ(sentBy([] { AppAnalyticsLogEvent::olderLevelCompletedEvent("MalaySnack", 4); }),
              Strings{"Snack_Level_Completed: LevelSnack=4"});
}

TEST_F(Statistics, KnowTheWalletAndWhatWasBought) {
    auto& hud = GUIManager::the();
    // A purchase first reports the new total under two names, then the amount bought, then the
    // pack under two names. The total equals the pack because this player starts with an empty
    // wallet.
    EXPECT_EQ(sentBy([&] { hud.purchaseGems(35); }),
              (Strings{"Player_Current_Total_Gem: TotalGems=35", "Player Current Total Gem 35: gems=35",
                       "Buy_Gems: Gems=35", "Gems_35_Package: GemPackage=35", "Gem Package 35: gemPackage=35"}));
    EXPECT_EQ(
        sentBy([&] { hud.purchaseCoins(200); }),
        (Strings{"Player_Current_Total_Money: TotalCoins=200", "Player Current Total Money 200: coins=200",
                 "Buy_Coins: Coins=200", "Coins_200_Package: CoinPackage=200", "Coin Package 200: coinPackage=200"}));
    // Calling the event directly buys nothing, so no totals are sent. The amount and the general
    // pack event still go out for 25, but no Gems_25_Package.
    EXPECT_EQ(sentBy([&] { GUIManager::gemPackBoughtEvent(25); }),
              (Strings{"Buy_Gems: Gems=25", "Gem Package 25: gemPackage=25"}))
        << "there is no such pack";
}

TEST_F(Statistics, TellWhereAPlayerCameFromOnlyWithTokens) {
    // Each token is looked up under EventToken_ and the event's name, and the token itself is what
    // gets sent. An event whose setting is absent sends nothing.
    play.phone.settings["EventToken_WatchRewardedAds"] = "abc123";
    play.phone.settings["EventToken_PurchaseGems"] = "gems";
    play.phone.settings["EventToken_PurchaseGemsPackage_20"] = "gems20";
    EXPECT_EQ(sentBy([] { MobileAdsManager::the()->showRewardedVideo(); }), Strings{"abc123"});
    // One package can match twice: gems20 counts as a gem purchase and as the pack of 20.
    EXPECT_EQ(sentBy([] { AttributionEventTracker::trackIAPPackage("com.farrowdene.brindova.gems20"); }),
              (Strings{"gems", "gems20"}));
    // The amount has to end the identifier: gems20sale is still a gem purchase, but not the pack
    // of 20.
    EXPECT_EQ(sentBy([] { AttributionEventTracker::trackIAPPackage("com.farrowdene.brindova.gems20sale"); }),
              Strings{"gems"});
    EXPECT_EQ(sentBy([] { AttributionEventTracker::trackIAPPackage("com.farrowdene.brindova.coins200"); }), Strings{});
    // With another prefix it also counts as gems only, so the pack is matched by more than its
    // last part.
    EXPECT_EQ(sentBy([] { AttributionEventTracker::trackIAPPackage("other.gems20"); }), Strings{"gems"});
    play.phone.settings["EventToken_PowerUp_UseInstantCook"] = "cook";
    EXPECT_EQ(sentBy([] { PowerUpManager::usePowerUpEvent(PowerUpType::InstantCook); }), Strings{"cook"});
    play.phone.settings["EventToken_Burger_BuyDessert"] = "onde";
    auto buyDessert = [&](const char* stall) {
        return sentBy([&] { AttributionEventTracker::trackStallChoice(stall, StallChoice::BuyDessert); });
    };
    EXPECT_EQ(buyDessert("Burger"), Strings{"onde"});
    EXPECT_EQ(buyDessert("Kitchen"), Strings{});
}

// Asks for three pixels and compares the exact request lines, so one too many fails as well as a
// wrong one.
TEST(AudiencePixels, AreAskedForOnceAMoment) {
    std::mutex mutex;
    Strings asked;
    TinyServer server([&](const std::string& request) {
        std::lock_guard lock(mutex);
        // Cuts the request off before the protocol version, leaving the method and the path.
        asked.push_back(request.substr(0, request.find(" HTTP")));
        return TinyServer::reply("");
    });
    // There is no Play here, so the test registers the types and sets up the phone itself before
    // the manager is first asked for.
    addAllTypes();
    LocalServices phone;
    phone.settings["pixelAddress"] = server.url("");
    phone.settings["pixelClient"] = "42";
    phone.advertisingId.isTrackingOn = true;
    phone.advertisingId.id = "me";
    GUIManager::the();
    auto waitFor = [&](std::size_t count) {
        auto arrived = [&] {
            std::lock_guard lock(mutex);
            return asked.size() >= count;
        };
        // Frames keep running while it waits. After 20 seconds it gives up, so a request that
        // never comes shows in the comparison at the end and does not hang the test.
        for (auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
             !arrived() && std::chrono::steady_clock::now() < end;) {
            game::frame(0.01);
            std::this_thread::yield();
        }
    };
    waitFor(1);
    // The opening request is expected with an empty mid and the later ones with the phone's id;
    // this half second of game time lies between them.
    for (int i = 0; i < 5; ++i) game::frame(0.1);
    MobileAdsManager::the()->showRewardedVideo();
    // The second video in the same moment must not ask again: the list below has a single
    // Watch_Ads.
    MobileAdsManager::the()->showRewardedVideo();
    // Waiting for each request before causing the next keeps their order in the list certain.
    waitFor(2);
    AudiencePixel::onIAPPurchase();
    waitFor(3);
    EXPECT_EQ(asked, (Strings{"GET /5/c=42/e=app/mid=/dt=GAID/seg=Android_TamSel_App_Open",
                              "GET /5/c=42/e=app/mid=me/dt=GAID/seg=Android_TamSel_Watch_Ads",
                              "GET /5/c=42/e=app/mid=me/dt=GAID/seg=Android_TamSel_IAP_Purchase"}));
}
