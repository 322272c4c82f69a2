#include "stall/engine/level/order.h"

#include <gtest/gtest.h>

using Foods = std::vector<std::string>;

TEST(Order, TakesWhatThePlanSays) {
    struct {
        const char* dish;
        Foods sides, ordered;
    } cases[] = {
        {"Nasi Lemak", {"Timun", "Ayam"}, {"nasilemak", "sambal", "timun", "ayam"}},
        {"Nasi Lemak", {"Timun", "Telur Goreng", "Ayam"}, {"nasilemak", "sambal", "timun"}},  // an unknown side ends it
        {"Nasi Putih", {"Kari", "Dalca", "Ayam", "Telur Goreng"}, {"nasiputih", "kari", "telurgoreng"}},
        {"Nasi Perang", {"Ayam", "Kari"}, {"brownRice", "ayam"}},
        {"Roti Prata", {"Sambal", "Kurma"}, {"rotiprata", "sambal", "kurma"}},
        {"Kuey Teow", {"Ayam"}, {"kueyteow", "sayurkobis"}},
        {"Teh Susu Ais", {}, {"tehsusuaisdrink"}},
    };
    for (auto& one : cases) {
        DishType wanted{one.dish, {}};
        for (auto& side : one.sides) wanted.sideDish.push_back({side});
        auto dish = orderOf(StallTable::of("Kitchen"), wanted);
        ASSERT_TRUE(dish) << one.dish;
        EXPECT_EQ(dish->dishesOrdered, one.ordered);
        EXPECT_EQ(dish->custDrink, one.dish == std::string("Teh Susu Ais") ? "tehsusuaisdrink" : "");
    }
    EXPECT_FALSE(orderOf(StallTable::of("Kitchen"), {"Pizza", {}}));
}

TEST(Order, NeedsAllAndNothingMoreInAnyOrder) {
    struct {
        Foods ordered, plate;
        bool takes;
    } cases[] = {
        {{"nasilemak", "sambal"}, {"sambal", "nasilemak"}, true},
        {{"nasilemak", "sambal"}, {"nasilemak"}, false},
        {{"nasilemak", "sambal"}, {"sambal", "nasilemak", "timun"}, false},
        {{"ayam", "ayam"}, {"ayam", "timun"}, true},
        {{}, {"kuihLapis"}, true},
    };
    for (auto& one : cases) EXPECT_EQ((Dish{one.ordered, "", {}}.takes(one.plate)), one.takes) << one.plate[0];
}

TEST(Order, TipsFollowTheCustomersOwnPatience) {
    for (auto [left, full, tip] : {std::tuple{48.f, 60.f, 4},
                                   {47.9f, 60.f, 3},
                                   {30.f, 60.f, 3},
                                   {12.f, 60.f, 2},
                                   {11.9f, 60.f, 1},
                                   {0.01f, 60.f, 1},
                                   {0.f, 60.f, 0},
                                   {119.f, 120.f, 4}})
        EXPECT_EQ(tipFor(left, full), tip) << left;
}
