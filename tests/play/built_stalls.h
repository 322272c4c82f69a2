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

// Those with a table of their own.
inline std::vector<ShopName> builtStalls() {
    std::vector<ShopName> built;
    for (auto& [name, number] : namesOf(ShopName{}))
        if (auto shop = static_cast<ShopName>(number); stallOf(shop).isBuilt() && shop != ShopName::Carnival)
            built.push_back(shop);
    return built;
}

#define FOR_EACH_STALL(Suite)                                             \
    INSTANTIATE_TEST_SUITE_P(Of, Suite, testing::ValuesIn(builtStalls()), \
                             [](auto& one) { return stallOf(one.param).picture; })
