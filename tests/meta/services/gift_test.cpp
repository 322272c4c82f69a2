#include "devtools/play.h"
#include "engine/core/random.h"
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
    for (int luck = 0; luck < 20; ++luck) {
        dice::seed(luck);
        auto& box = *scenes::make("gift-box").get<GiftBehaviour>();
        bool hasGems = box.prize->drawing == "gem";
        int gemsBefore = OtherData::gems(), boostsBefore = boosts(), freed = 0;
        box.collected.add([&] { ++freed; });
        box.openGift();
        box.openGift();
        EXPECT_EQ(freed, 0);
        play.wait(1.5f);
        EXPECT_EQ(freed, 1);
        int gems = OtherData::gems() - gemsBefore;
        EXPECT_TRUE(hasGems ? gems == 1 || gems == 2 : gems == 0);
        EXPECT_EQ(boosts() - boostsBefore, !hasGems);
        EXPECT_FALSE(find("Gift"));
    }
}
