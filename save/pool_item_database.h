#pragma once

#include "engine/data/type.h"

// One of the rewards that can be drawn.
struct PoolItem {
    int key = 0;    // which one; the code that draws the prize gives it its meaning
    int value = 1;  // how often it comes, compared with the others
    static void describe(Type<PoolItem>& type);
};

// What luck can bring: assets/rewards/*.xml.
class PoolItemDatabase {
public:
    static const PoolItemDatabase& giftItemPool();   // keys: the presents of guests
    static const PoolItemDatabase& dailyItemPool();  // keys: the fields of the wheel

    std::vector<PoolItem> item;

    int randomKey() const;
    int poolItemLength() const { return static_cast<int>(item.size()); }
    std::string problem() const;
    static void describe(Type<PoolItemDatabase>& type);

private:
    int total() const;
};
