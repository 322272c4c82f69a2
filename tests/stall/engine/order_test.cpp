/*
 * Follows an order from plan to payment: orderOf turns the plan's names into foods with the
 * stall's table, areSame compares those foods with a plate, and tipFor turns the patience left
 * into a tip. The tests are tables of cases, so a new rule is best added as a row.
 */
#include "stall/engine/guests/dish_plan.h"
#include "stall/engine/guests/guest_rules.h"

#include <gtest/gtest.h>

TEST(Order, TakesWhatThePlanSays) {
    // The foods ordered can be more or fewer than the sides named. Nasi Lemak brings its sambal
    // along; with Nasi Putih, Kari shuts out Dalca and Ayam but not Telur Goreng. An unknown side
    // ends the list of a dish, while a plain food such as nasiputih skips it and goes on to kari.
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
        {"Teh Susu Ais", {}, {"teh", "susu", "ais"}},
        {"nasiputih", {"timun", "no such food", "Kari"}, {"nasiputih", "timun", "kari"}},  // a food takes any side
        {"", {"timun"}, {"timun"}},
    };
    const StallTable& kitchen = StallTable::of("Kitchen");
    for (auto& one : cases)
        EXPECT_EQ(orderOf(kitchen, {{one.dish, one.sides}}), std::vector<Foods>(1, one.ordered)) << one.dish;
    EXPECT_TRUE(orderOf(kitchen, {{"Pizza", {}}, {"", {}}}).empty()) << "an empty plate must serve nobody";
}

TEST(Order, NeedsAllAndNothingMoreInAnyOrder) {
    // Amounts count, not just kinds: two ayam are not met by one ayam and a timun, though both
    // lists hold two foods. The message below prints plate[0], so a case needs at least one food
    // on its plate.
    struct {
        Foods ordered, plate;
        bool takes;
    } cases[] = {
        {{"nasilemak", "sambal"}, {"sambal", "nasilemak"}, true},
        {{"nasilemak", "sambal"}, {"nasilemak"}, false},
        {{"nasilemak", "sambal"}, {"sambal", "nasilemak", "timun"}, false},
        {{"ayam", "ayam"}, {"ayam", "timun"}, false},
        {{"ayam", "ayam"}, {"ayam", "ayam"}, true},
        {{}, {"kuihLapis"}, false},
    };
    for (auto& one : cases) EXPECT_EQ(areSame(one.ordered, one.plate), one.takes) << one.plate[0];
}

TEST(Order, TipsFollowTheCustomersOwnPatience) {
    // The share of patience left decides: 48 of 60 is 0.8 and gives 4, 47.9 gives 3; 12 of 60 is
    // 0.2 and gives 2, 11.9 gives 1. Anything above 0 still earns 1.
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
