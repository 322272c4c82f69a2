/*
 * Checks how stars, upgrades and items add up to a stall's progress, and which stored counters are
 * mended on the way. The fixture passes the Kitchen's table under different shop names, so the
 * differences between results come from the rules for each shop. StallProgress::of only reads,
 * while mendAndCount may write to the record and table, so later calls in a test see what earlier
 * ones mended.
 */
#include "meta/map/stall_progress.h"
#include "meta/map/unlock_level_boutique.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

namespace {
// Most stalls have no table yet: here all borrow the Kitchen's, and its records with it.
class Progress : public testing::Test {
protected:
    StallTable& kitchen = StallTable::of("Kitchen");
    int items = static_cast<int>(kitchen.upgradeItem.size());
    StallRecord& record = SaveData::gameData().kitchenData;
    std::vector<LevelScoring>& levels = kitchen.levelScoreData.levelScoring;

    StallProgress as(ShopName shop) { return StallProgress::mendAndCount(shop, kitchen); }
};
}  // namespace

TEST_F(Progress, CountsWhatAPlayerCanReachNow) {
    record.unlockItem = 0;
    EXPECT_EQ(as(ShopName::Kitchen).percent, 0);
    levels[0].playerHighScore() = levels[0].scoreStar3;
    levels[1].unlock() = 1;
    levels[1].playerHighScore() = levels[1].scoreStar2;
    record.numberupgradeItem = items;
    record.unlockItem = items / 2;
    auto progress = as(ShopName::Kitchen);
    EXPECT_EQ(progress.stars, 5);
    EXPECT_EQ(progress.allUpgrades, 3 * items - 3);
    // Two open levels can give 6 stars, of which the player has 3 + 2. With 10 items, for example,
    // that is 5 + 10 + 5 = 20 out of 6 + 27 + 10 = 43, or 47 percent.
    EXPECT_EQ(progress.percent, std::lround(100. * (5 + items + items / 2) / (6 + 3 * items - 3 + items)));
    EXPECT_LT(as(ShopName::Breakfast).percent, progress.percent) << "all thirty levels count there";
}

TEST_F(Progress, IsFullWithoutWhatTheShopDoesNotSell) {
    StallTable& pizza = StallTable::of("Pizza");
    for (auto& level : pizza.levelScoreData.levelScoring) level.playerHighScore() = level.scoreStar3;
    for (auto* list : {&pizza.upgradeItem, &pizza.upgradeInteriorItem})
        for (auto& item : *list) {
            item.unlock() = true;
            // The Stove stays at level 0 and the total must still be full, so its upgrades may not
            // be counted among those that can be bought.
            item.level() = item.name == "Stove" ? 0 : 3;
        }
    const auto progress = StallProgress::of(ShopName::Pizza, pizza);
    EXPECT_EQ(progress.percent, 100);
    EXPECT_EQ(progress.upgrades, progress.allUpgrades);
}

TEST_F(Progress, WrongCountersOfOldFilesAreMended) {
    record.numberupgradeItem = 0;
    record.unlockItem = 99;
    kitchen.upgradeItem[0].level() = 5;
    StallProgress::of(ShopName::Sarawak, kitchen);
    EXPECT_EQ(record.numberupgradeItem, 0) << "asking changes nothing";
    // The same stored 99 is taken as it stands for Grill, but cut to the number of items for
    // Snack.
    EXPECT_EQ(as(ShopName::Grill).items, 99);
    EXPECT_EQ(as(ShopName::Snack).items, items);
    EXPECT_EQ(as(ShopName::Snack).upgrades, 0);
    // The stored counter is 0 and the first item's level is 5: the upgrades are counted from the
    // items here, and one item gives three at most.
    EXPECT_EQ(as(ShopName::Boutique).upgrades, 3);
    EXPECT_EQ(as(ShopName::Sarawak).upgrades, 3);

    record.unlockItem = 1;
    record.level = 28;
    EXPECT_LT(as(ShopName::Boutique).items, items);
    // Levels count from zero, so 29 is the last of thirty. Whoever got there has all items, though
    // the record says 1, and the items themselves are unlocked too.
    record.level = 29;
    EXPECT_EQ(as(ShopName::Boutique).items, items);
    EXPECT_TRUE(kitchen.upgradeItem.back().unlock());
}

TEST_F(Progress, NewerStallsCountTheirItemsAnew) {
    kitchen.upgradeItem[0].level() = 2;
    kitchen.upgradeInteriorItem[0].unlock() = true;
    auto before = as(ShopName::Dimsum);
    // No counter was set in this test, so the 2 can only come from the item's own level.
    EXPECT_EQ(before.upgrades, 2);
    kitchen.upgradeInteriorItem[0].level() = 1;
    EXPECT_EQ(as(ShopName::Dimsum).items, before.items + 1) << "furniture counts once it stands";
}

TEST_F(Progress, TheBoutiquesUnlockerOpensTheNextLevelIfThereIsOne) {
    UnlockLevelBoutique unlocker;
    // Finishing level 4 opens 5 and not 6. After 29 there is no next entry, so that call must
    // neither reach past the list nor raise record.level a second time.
    for (int level : {4, 29}) {
        kitchen.setLevel(level);
        unlocker.checkCurrentLevel(kitchen);
    }
    EXPECT_TRUE(levels[5].unlock());
    EXPECT_FALSE(levels[6].unlock());
    EXPECT_EQ(record.level, 1);
}
