/*
 * Checks that a pool draws its keys in proportion to their weights, and that settings have their
 * first values, tell of a change and reach the phone's preferences.
 */
#include "save/pool_item_database.h"
#include "save/device_settings.h"

#include <gtest/gtest.h>

TEST(PoolItemDatabase, DrawsByWeight) {
    struct Case {
        std::vector<PoolItem> items;
        std::map<int, double> shares;
    };
    // Key 1 is there twice, with 5 + 2 of 10, hence 0.7. Weights of 0 and below are never drawn,
    // which leaves 7 as the one key.
    for (auto& [items, shares] :
         std::vector<Case>{{{{1, 5}, {2, 3}, {1, 2}}, {{1, 0.7}, {2, 0.3}}}, {{{4, 0}, {5, -3}, {7, 1}}, {{7, 1}}}}) {
        PoolItemDatabase pool;
        pool.item = items;
        EXPECT_EQ(pool.poolItemLength(), 3);
        std::map<int, double> drawn;
        for (int i = 0; i < 10'000; ++i) drawn[pool.randomKey()] += 1e-4;
        ASSERT_EQ(drawn.size(), shares.size());
        // A share of 0.7 strays by about 0.0046 in 10,000 draws, so 0.03 leaves ample room for
        // chance.
        for (auto [key, share] : shares) EXPECT_NEAR(drawn[key], share, 0.03) << key;
    }
    EXPECT_EQ(PoolItemDatabase::dailyItemPool().poolItemLength(), 8) << "fields of the wheel";
}

TEST(GameSettings, StayOnTheDevice) {
    EXPECT_EQ(GameSettings::MusicVolume.get(), 0.2f);
    EXPECT_EQ(GameSettings::Language.get(), "English");
    EXPECT_TRUE(GameSettings::DynamicJoystickControl.get());
    std::string changed;
    GameSettings::settingsFieldUpdatedEvent.add([&](const std::string& name) { changed += name; });
    GameSettings::SoundVolume.set(0.7f);
    EXPECT_EQ(changed, "SoundVolume");
    EXPECT_EQ(services().preferences.getFloat("SoundVolume", 0), 0.7f);
    EXPECT_EQ(GameSettings::SoundVolume.get(), 0.7f);
}
