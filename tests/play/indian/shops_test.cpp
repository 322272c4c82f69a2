/*
 * Buys upgrades for the Indian stall in its two shops, one for food and equipment and one for the
 * dining room, and checks what is sold and what it costs. The fixture gives a full purse, unlocks
 * the whole table and stops at a fixed date before a screen opens. The tests then press buttons,
 * or call the payment directly where a button should be off, and compare the coins and gems with
 * those at the start.
 */
#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/scene/scene_file.h"
#include "foundation/date_time.h"
#include "meta/map/stall_progress.h"
#include "meta/services/mobile_ads_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/other_data.h"
#include "stall/engine/shops/interior_shop.h"

#include <gtest/gtest.h>

namespace {
// The body of the constructor may use save and table although they are declared below, for members
// are set up before it runs.
struct IndianShops : testing::Test {
    static constexpr float coins = 90000;
    static constexpr int gems = 50;
    IndianShops() {
        save.totalMoney = coins;
        save.gems = gems;
        for (auto& one : table.upgradeItem) one.unlock() = true;
        DateTimeHelper::setNow(DateTimeHelper::convertUnixTimestampToDateTime(1e9));
    }
    const UpgradeItem& item(const char* name) const { return *findNamed(table.upgradeItem, name); }

    // As if a button were pressed that the screen should have switched off.
    static void buyInEveryWay(PaymentPanel& panel) {
        for (auto way : {UpgradeMethod::Coin, UpgradeMethod::Gem, UpgradeMethod::CoinGem}) panel.buyEvent(way);
    }

    GameData& save = SaveData::gameData();
    StallTable& table = StallTable::of("Indian");
};
}  // namespace

TEST_F(IndianShops, AFinerFoldingTrayIsSoldAndStandsOnTheCounter) {
    {
        // This Play ends with its block, so the shop is gone before the stall opens and shows the
        // new tray.
        Play play{"UpgradeIndian"};
        play.wait(1).tap("Equipment").wait(1).tap("SamosaFoldingTray").wait(1);
        EXPECT_TRUE(find("only experience")) << "it promises no time that folding doesn't take";
        play.tap("BuyForCoins").wait(1);
    }
    EXPECT_EQ(StallProgress::of(ShopName::Indian, table).upgrades, 1);
    Play play{"IndianScene", Level{12}};
    EXPECT_EQ(find("SamosaFoldingTray")->get<Sprite>()->drawing, "indian-folding-tray-2");
}

TEST_F(IndianShops, InATutorialTheFirstChoiceStaysAndSoDoesItsPrice) {
    Play play{"UpgradeIndian"};
    play.wait(1);
    float price = item("Chapati").nextStep()->price;
    // The prices must differ, or the last check couldn't tell which of the two was paid for.
    ASSERT_NE(item("Dosai").nextStep()->price, price);
    // Set only after the screen has made its first choice, the chapati. The tap on the dosai must
    // then change nothing, and the purchase goes to the chapati.
    TutorialCore::tutorial = true;
    play.tap("Dosai").tap("BuyForCoins").wait(1);
    EXPECT_EQ(item("Chapati").level(), 1);
    EXPECT_EQ(item("Dosai").level(), 0);
    EXPECT_EQ(OtherData::totalMoney(), coins - price);
}

TEST_F(IndianShops, AtTheTopBothPricesReadMax) {
    item("Chapati").level() = 3;
    Play play{"UpgradeIndian"};
    play.wait(1);
    for (auto* price : {"BuyForCoins/price/words", "BuyForGems/price/words"}) EXPECT_EQ(Play::words(price), "Max");
}

TEST_F(IndianShops, NothingIsSoldWhileNothingIsChosen) {
    // Nothing is left to put on sale, so the screen opens without a choice, and three payments
    // must cost nothing.
    for (auto& one : table.upgradeItem) table.shops.unsold.push_back(one.name);
    Play play{"UpgradeIndian"};
    buyInEveryWay(*find<PaymentPanel>());
    EXPECT_EQ(OtherData::totalMoney(), coins);
    EXPECT_EQ(OtherData::gems(), gems);
}

TEST_F(IndianShops, TheDiningRoomSellsNothingBeforeAChoiceOrAfterAPurchase) {
    Play play{"UpgradeInteriorIndian"};
    PaymentPanel& panel = *find<InteriorShop>()->payment;
    buyInEveryWay(panel);
    play.wait(1).tap("Fan").tap("buy");
    buyInEveryWay(panel);
    // Of the purchase and the six direct calls only the tap on "buy" counts: 90000 - 150 = 89850
    // coins, and all 50 gems are left.
    EXPECT_EQ(OtherData::totalMoney(), coins - 150);
    EXPECT_EQ(OtherData::gems(), gems);
}

TEST_F(IndianShops, ASecondStepInOneVisitShowsTheTimeAndTheGemsThatItTakes) {
    Play play{"UpgradeInteriorIndian"};
    // The first step waits ten minutes or costs 2 gems, the second an hour or 4, so the gems go
    // from 50 to 48 to 44. Both are bought without leaving the screen, which has to refresh what
    // it shows.
    for (auto [time, price] : {std::pair("00:10:00", 2), std::pair("01:00:00", 4)}) {
        int before = OtherData::gems();
        play.wait(2).tap("Fan").tap("buy").wait(1);
        EXPECT_EQ(Play::words("waiting/time"), time);
        EXPECT_EQ(Play::words("instant/gems"), std::to_string(price));
        play.tap("instant").wait(1).tap("done");
        EXPECT_EQ(OtherData::gems(), before - price);
    }
}

TEST_F(IndianShops, AVideoThatOutlastsTheDiningRoomFindsNobodyListening) {
    Play play{"UpgradeInteriorIndian"};
    auto listeners = [] {
        return MobileAdsManager::rewardedVideoCompletedEvent.count() +
               MobileAdsManager::rewardedVideoClosedEvent.count() +
               MobileAdsManager::rewardedVideoFailToLoadEvent.count();
    };
    play.phone.adNetwork.length = 10;
    play.wait(1).tap("Fan").tap("buy").wait(1);
    // Counted before the video starts, since others may listen too. The video must add listeners,
    // and leaving the screen must take away just those.
    auto before = listeners();
    play.tap("speedUp").wait(1);
    ASSERT_GT(listeners(), before);
    scenes::open("UpgradeInteriorIndian");
    play.wait(1);
    EXPECT_EQ(listeners(), before);
    // Longer than the 10 s of the video, so it ends while the new screen is open. Its reward must
    // not shorten the wait there.
    play.wait(15);
    EXPECT_EQ(Play::words("waiting/time"), "00:10:00");
}
