/*
 * Draws a reward key at random, each item in proportion to its value. The two pools are read from
 * XML once, at first use. problem() is registered with their description as the check.
 */
#include "save/pool_item_database.h"

#include "engine/core/random.h"
#include "engine/data/xml.h"

static PoolItemDatabase read(const std::string& file) {
    PoolItemDatabase pool;
    readXml(file, pool);
    return pool;
}

const PoolItemDatabase& PoolItemDatabase::giftItemPool() {
    static const auto pool = read("rewards/gifts.xml");
    return pool;
}

const PoolItemDatabase& PoolItemDatabase::dailyItemPool() {
    static const auto pool = read("rewards/wheel.xml");
    return pool;
}

int PoolItemDatabase::total() const {
    int sum = 0;
    for (auto& one : item) sum += std::max(one.value, 0);
    return sum;
}

// Takes each value off the drawn number until that falls below 0. With values 3, 0 and 2 the total
// is 5; a drawn 3 goes to 0, stays 0, then becomes -2, so the third key is returned.
int PoolItemDatabase::randomKey() const {
    int drawn = dice::whole(0, total());
    for (auto& one : item)
        if ((drawn -= std::max(one.value, 0)) < 0) return one.key;
    return 0;
}

std::string PoolItemDatabase::problem() const {
    // With 8 items, key 9 is reported.
    for (auto& one : item)
        if (one.key > poolItemLength())
            return "key " + std::to_string(one.key) + " has no prize: the keys count from 1 to " +
                   std::to_string(poolItemLength());
    return total() > 0 ? "" : "nothing can be drawn: no value is above 0";
}

void PoolItem::describe(Type<PoolItem>& type) {
    type.noNegatives()
        .field("key", &PoolItem::key, "which reward", {.isName = true, .least = 1})
        .field("value", &PoolItem::value, "how often, compared with the others");
}
void PoolItemDatabase::describe(Type<PoolItemDatabase>& type) {
    type.field("item", &PoolItemDatabase::item).check(&PoolItemDatabase::problem);
}
