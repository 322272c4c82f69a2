/*
 * Checks StallTable, which joins a stall's design with the player's records. Calls such as
 * price(), level() and playerHighScore() give references into those records, so a test that
 * assigns to them changes the save, not the design. The last test walks through the orders of the
 * stalls that have their own table and looks for one that can't be finished.
 */
#include "tables/stall_table.h"
#include "save/save_data.h"
#include "tables/stalls.h"

#include <gtest/gtest.h>

TEST(StallTable, DesignSeedsThePlayersFileAndLeavesItAloneAfterwards) {
    StallTable& kitchen = StallTable::of("Kitchen");
    PriceData& rice = kitchen.priceData.at(0);
    ASSERT_EQ(rice.name, "Nasi Lemak");
    EXPECT_EQ(rice.price(), rice.originalPrice);
    rice.price() += 1;
    // The table is read anew and still shows the raised price: the design fills in what the save
    // lacks and does not overwrite what is there.
    EXPECT_EQ(StallTable::read("Kitchen").priceData[0].price(), rice.originalPrice + 1);
    SaveData::setCloudOn(false);  // which would take a moment to answer
    SaveData::reset();
    // The same rice is asked after the reset, so price() has to find or seed a new record instead
    // of holding on to the old one.
    EXPECT_EQ(rice.price(), rice.originalPrice);

    EXPECT_EQ(kitchen.levelScoreData.levelScoring.at(0).unlock(), 1);
    EXPECT_EQ(kitchen.levelScoreData.levelScoring.at(1).unlock(), 0);
}

TEST(StallTable, ADamagedFileCantNameAStepThatIsNotThere) {
    const UpgradeItem& item = StallTable::of("Kitchen").upgradeItem.at(0);
    // A reference into the save; the values put there below stand for a damaged file.
    int& saved = item.save().getUpgradeItemRecord(item.name).level;
    saved = -3;
    // Below 0 counts as no step taken, so the first one is next. Above the end counts as all
    // taken: the level equals the number of steps, and nextStep() gives null.
    EXPECT_EQ(item.nextStep(), &item.upgradeStat[0]);
    saved = 99;
    EXPECT_EQ(item.level(), static_cast<int>(item.upgradeStat.size()));
    EXPECT_FALSE(item.nextStep());
}

TEST(StallTable, StarsCountWhatTheBestScoresReach) {
    LevelScoreData& levels = StallTable::of("Kitchen").levelScoreData;
    auto& first = levels.levelScoring.at(0);
    auto& second = levels.levelScoring.at(1);
    EXPECT_EQ(levels.collectedStars(), 0);
    first.playerHighScore() = first.scoreStar2;
    second.playerHighScore() = second.scoreStar1 - 1;
    // The first level reaches its second star and the other misses its first by one point: 2 + 0.
    EXPECT_EQ(levels.collectedStars(), 2);
    for (auto& level : levels.levelScoring) level.playerHighScore() = level.scoreStar3;
    // Thirty levels with three stars each.
    EXPECT_EQ(levels.collectedStars(), 90);
    EXPECT_EQ(levels.collectedStarProgress(), 1);
}

TEST(StallTable, ALevelBringsTheItemsOfItsBand) {
    using Names = std::vector<std::string>;
    const StallTable& kitchen = StallTable::of("Kitchen");
    // An item can be brought more than once: Dispenser is listed here and again at 13.
    EXPECT_EQ(kitchen.unlockedAt(3), (Names{"KopiO", "Ice", "Dispenser"}));
    EXPECT_EQ(kitchen.unlockedAt(9), (Names{"NasiPutih", "Kurma"}));
    EXPECT_EQ(kitchen.unlockedAt(13), (Names{"Dispenser", "Teh"}));
    EXPECT_EQ(kitchen.unlockedAt(17), Names{"Milk"});
    EXPECT_EQ(kitchen.unlockedAt(29), Names{"TelurGoreng"});
    EXPECT_EQ(StallTable::of("Breakfast").unlockedAt(12), (Names{"RotiBakar", "Kaya", "Toaster"}));
}

TEST(StallTable, EachStallHasItsOwnRecordsButBreakfastPaysAsTheKitchen) {
    StallTable &kitchen = StallTable::of("Kitchen"), &breakfast = StallTable::of("Breakfast");
    breakfast.upgradeInteriorItem[0].level() = 2;
    // Both stalls call the item by the same name, so the records must be kept apart by stall: step
    // 2 in Breakfast leaves the Kitchen at 0.
    EXPECT_EQ(kitchen.upgradeInteriorItem[0].name, breakfast.upgradeInteriorItem[0].name);
    EXPECT_EQ(kitchen.upgradeInteriorItem[0].level(), 0);
    for (std::size_t i = 0; i < 30; ++i)
        EXPECT_EQ(kitchen.levelScoreData.levelScoring[i].Money, breakfast.levelScoreData.levelScoring[i].Money);
}

// Tries every sequence in which the dish takes the order's foods. Empty: each can be finished.
static std::string deadEnd(const FoodTable& foods, const Foods& order, const Foods& there) {
    // What the order still lacks. Each call puts one more food on the plate, so the recursion goes
    // no deeper than the order is long; three foods give at most 3 x 2 x 1 = 6 sequences.
    const Foods left = without(order, there);
    // A complete plate has nothing left to take and is no dead end.
    bool goesOn = left.empty();
    for (auto& food : left) {
        if (foods[food].dish == "none") {
            goesOn = true;  // it comes with another
        } else if (foods.fits(foods.dishOf(order), there, food)) {
            goesOn = true;
            if (auto found = deadEnd(foods, order, together(there, {food})); !found.empty()) return found;
        }
    }
    // Stuck if every food left was refused. The text names the plate and those foods, and the
    // callers pass it up unchanged, so the first dead end found is the one reported.
    return goesOn ? "" : listed(there) + " takes no " + listed(left);
}

TEST(StallTable, NoSequenceOfFoodsSpoilsAnOrder) {
    for (auto& stall : allStalls()) {
        if (!stall.hasOwnTable()) continue;
        const StallTable& table = StallTable::of(stall.name);
        for (auto& order : table.order) {
            // Where foodsOf gives nothing, the empty list is complete from the start and deadEnd
            // has nothing to try.
            const Foods foods = table.foodsOf(order.dish, order.sides).value_or(Foods{});
            EXPECT_EQ(deadEnd(table.foods, foods, {}), "") << stall.name << ", from level " << order.from;
        }
    }
}
