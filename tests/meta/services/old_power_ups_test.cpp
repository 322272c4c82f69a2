/*
 * Checks that a boost's stock is kept in the save under its name, and that renaming a price leaves
 * its amounts alone.
 */
#include "meta/boosts/old_power_ups.h"

#include <gtest/gtest.h>

TEST(OldPowerUps, KeepTheirStockInTheSave) {
    const PowerUps burner{.name = "Burner", .upgradeStats = {{.gems = 4, .maxStored = 3}}, .firstAmountStored = 2};
    // The first stock of 2 plus 3 makes 5. The object read below has no first amount, so its 5
    // must come from the save.
    burner.currentAmountStored() += burner.upgradeStats[0].maxStored;
    SaveData::save();
    SaveData::forget();
    EXPECT_EQ(PowerUps{.name = "Burner"}.currentAmountStored(), 5);
}

TEST(OldPowerUps, APriceIsRenamedAndStaysTheSame) {
    PowerPriceData price{.name = "Burner", .price = 30, .originalPrice = 20};
    price.changeName("Guard");
    EXPECT_EQ(std::tuple(price.name, price.price, price.originalPrice), std::tuple("Guard", 30.f, 20.f));
}
