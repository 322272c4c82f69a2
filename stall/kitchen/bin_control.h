#pragma once

#include "stall/engine/cooking/bin_controller.h"
#include "tables/stall_table.h"

// The Kitchen pays the benefit of an improved food once more, where shop and price list call it by the same name.
struct BinControl : BinController {
    float priceOnPlate(const std::string& row) const override {
        float price = returnPrice(row);
        for (auto& item : StallTable::of(stall).upgradeItem)
            if (item.name == row && item.level() > 0) price += item.upgradeStat[item.level() - 1].benefit;
        return price;
    }
};
