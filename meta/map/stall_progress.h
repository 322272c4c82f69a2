#pragma once

#include "tables/stall_table.h"
#include "tables/stalls.h"

// How far a player has come in a stall.
struct StallProgress {
    int percent = 0;
    int stars = 0, customers = 0, food = 0;
    int upgrades = 0, allUpgrades = 0;
    int items = 0, allItems = 0;

    static StallProgress of(ShopName shop, const StallTable& table);  // changes nothing

    // Classic stalls count what was upgraded and opened in the save, where some files hold wrong numbers. This mends
    // them. Only the upgrades of Breakfast and Sarawak are mended before the percentage; the rest shows next time.
    static StallProgress mendAndCount(ShopName shop, const StallTable& table);
};
