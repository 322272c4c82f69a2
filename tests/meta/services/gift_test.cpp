/*
 * Opens gift boxes and pays out prizes, comparing the player's gems, boosts and coins before and
 * after. A box is made from its scene file, opened in code and given time to finish, because it
 * pays and frees its seat at the end of the opening and not at the call.
 */
#include "devtools/play.h"
#include "engine/core/random.h"
#include "engine/input/picking.h"
#include "engine/scene/scene_file.h"
#include "meta/services/daily/gift_behaviour.h"
#include "save/other_data.h"

#include <gtest/gtest.h>

TEST(GiftBox, PaysWhatItShowsOnceAndFreesTheSeat) {
    Play play{"MainMenu"};
    auto boosts = [] {
        int all = 0;
        for (auto& record : SaveData::gameData().powerUpNewData.records) all += record.amount;
        return all;
    };
    // Fixed seeds vary the prize from box to box, yet give the same prizes in each run.
    for (int luck = 0; luck < 20; ++luck) {
        dice::seed(luck);
        auto& box = *scenes::make("gift-box").get<GiftBehaviour>();
        // Read now, because the box is gone after the wait and must not be touched then.
        bool hasGems = box.prize->drawing == "gem";
        int gemsBefore = OtherData::gems(), boostsBefore = boosts(), freed = 0;
        box.collected.add([&] { ++freed; });
        std::vector<int> seats;
        box.setSeatIndex(luck % 4);
        box.seatCleared.add([&](int seat) { seats.push_back(seat); });
        box.object().position = {40, 40};
        // The prize lies over the box; a tap on it has to reach the box.
        EXPECT_EQ(picking::first(box.prize->object().worldPosition()), &box.object());
        box.openGift();
        box.openGift();
        EXPECT_TRUE(seats.empty());
        EXPECT_EQ(freed, 0);
        play.wait(1.5f);
        EXPECT_EQ(freed, 1);
        // Seat 0 is not reported: luck 6 gives seat 2 and the list {2}, luck 8 gives seat 0 and an
        // empty list.
        EXPECT_EQ(seats, luck % 4 ? std::vector{luck % 4} : std::vector<int>{});
        int gems = OtherData::gems() - gemsBefore;
        EXPECT_TRUE(hasGems ? gems == 1 || gems == 2 : gems == 0);
        // The bool serves as the number due: one boost without gems, none with them.
        EXPECT_EQ(boosts() - boostsBefore, !hasGems);
        EXPECT_FALSE(find("Gift"));
    }
}

TEST(GiftBox, ClosesAgainWhenReset) {
    Play play{"MainMenu"};
    Ref box = scenes::make("gift-box").get<GiftBehaviour>();
    Vec2 closed = box->giftBoxTop->object().position;
    box->openGift();
    play.wait(0.3f);
    box->giftBoxBottom->colour.a = 0;
    box->reset();
    play.wait(2);
    // Without the reset the box would have finished opening and vanished; the Ref shows that it is
    // still there.
    ASSERT_TRUE(box);
    EXPECT_EQ(box->giftBoxTop->object().position, closed);
    EXPECT_EQ(box->giftBoxBottom->colour.a, 255);
}

TEST(Prizes, CoinsAndBlanksAreShownButNotPaid) {
    Play play{"MainMenu"};
    float coins = OtherData::totalMoney();
    // pay leaves the money alone for these types, although the amount is 5.
    for (auto type : {RewardItemType::Coins, RewardItemType::None}) RewardItem{type, 5}.pay({});
    EXPECT_EQ(OtherData::totalMoney(), coins);
    EXPECT_EQ(OtherData::gems(), 0);
    EXPECT_EQ((RewardItem{.type = RewardItemType::Gems, .itemSprite = "star"}.drawing()), "star");
}
