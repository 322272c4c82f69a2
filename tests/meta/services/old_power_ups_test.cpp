#include "meta/boosts/old_power_ups.h"

#include <gtest/gtest.h>

TEST(OldPowerUps, KeepTheirStockInTheSave) {
    PowerUps{.name = "Burner", .firstAmountStored = 2}.currentAmountStored() += 3;
    SaveData::save();
    SaveData::forget();
    EXPECT_EQ(PowerUps{.name = "Burner"}.currentAmountStored(), 5);
}
