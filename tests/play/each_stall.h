#pragma once

#include "tables/stalls.h"

#include <gtest/gtest.h>

// For tests that run over all stalls, and take a new one in by themselves:
//
//     struct Robot : OfEachStall {};
//     FOR_EACH_STALL(Robot);
struct OfEachStall : testing::TestWithParam<ShopName> {
    const Stall& stall = stallOf(GetParam());
};

inline std::vector<ShopName> stallsWithTables() {
    std::vector<ShopName> shops;
    for (auto& [name, number] : namesOf(ShopName{}))
        if (auto shop = static_cast<ShopName>(number); stallOf(shop).hasOwnTable()) shops.push_back(shop);
    return shops;
}

#define FOR_EACH_STALL(Suite)                                                  \
    INSTANTIATE_TEST_SUITE_P(Of, Suite, testing::ValuesIn(stallsWithTables()), \
                             [](auto& one) { return stallOf(one.param).file; })
