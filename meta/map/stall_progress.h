#pragma once

#include "tables/stall_table.h"
#include "tables/stalls.h"

// How far a player has come in a stall.
struct StallProgress {
    int percent = 0;
    int stars = 0, customers = 0, food = 0;
    int upgrades = 0, allUpgrades = 0;
    int items = 0, allItems = 0;

    static StallProgress of(ShopName shop, const StallTable& table);
};
