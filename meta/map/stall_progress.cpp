/*
 * Sums up a player's stars, upgrades and opened items in a stall and turns them into one
 * percentage. Newer stalls are counted item by item from the table, classic ones from the counters
 * in their save record. of() picks the way and only reads, while mendAndCount() corrects the
 * counters in the save around two calls of of().
 */
#include "meta/map/stall_progress.h"

#include "engine/core/numbers.h"

static int percentOf(int done, int all) { return static_cast<int>(roundHalfEven(100. * done / std::max(all, 1))); }

static int sumOfLevels(const std::vector<UpgradeItem>& items) {
    int sum = 0;
    for (auto& item : items) sum += item.level();
    return sum;
}

static void countNewer(StallProgress& progress, const StallTable& table) {
    for (auto* list : {&table.upgradeItem, &table.upgradeInteriorItem})
        for (auto& item : *list) {
            if (has(table.shops.unsold, item.name)) continue;  // its steps would keep the stall below 100 %
            progress.upgrades += item.level();
            progress.allUpgrades += static_cast<int>(item.upgradeStat.size());
            // An interior item must also have a level above 0 to count as owned; for other items
            // being unlocked is enough.
            progress.items += item.unlock() && (item.category != "Interior" || item.level() > 0);
            ++progress.allItems;
        }
    const int allStars = 3 * static_cast<int>(table.levelScoreData.levelScoring.size());
    progress.percent = percentOf(progress.upgrades + progress.stars + progress.items,
                                 progress.allUpgrades + allStars + progress.allItems);
}

static bool countsLockedLevels(ShopName shop) { return shop == ShopName::Breakfast || shop == ShopName::Sarawak; }

static void countClassic(StallProgress& progress, const StallTable& table, ShopName shop) {
    progress.upgrades = table.save().numberupgradeItem;
    progress.items = table.save().unlockItem;
    progress.allItems = static_cast<int>(table.upgradeItem.size());
    // Three steps an item, less three for the Kitchen: 10 items make 30 steps, or 27 there.
    progress.allUpgrades = 3 * progress.allItems - (shop == ShopName::Kitchen ? 3 : 0);

    int allStars = 0;
    // Locked levels stay out of the total, so with 10 open levels 30 stars are the full number,
    // and opening another level can lower the percentage.
    for (auto& level : table.levelScoreData.levelScoring)
        if (countsLockedLevels(shop) || level.unlock()) allStars += 3;
    progress.percent = percentOf(progress.stars + progress.upgrades + progress.items,
                                 allStars + progress.allUpgrades + progress.allItems);
}

static void mendBoutiqueCounters(const StallTable& table) {
    StallRecord& record = table.save();
    auto& items = table.upgradeItem;
    if (record.numberupgradeItem < 1) record.numberupgradeItem = sumOfLevels(items);
    if (record.unlockItem >= std::ssize(items)) return;
    // Past level 28 every item opens; before that, items keep the state they have.
    for (auto& item : items) item.unlock() |= record.level > 28;
    record.unlockItem = static_cast<int>(std::ranges::count_if(items, [](auto& item) { return item.unlock(); }));
}

StallProgress StallProgress::of(ShopName shop, const StallTable& table) {
    const StallRecord& record = table.save();
    // The stars must be filled in before either count runs, as both add progress.stars to their
    // percentage.
    StallProgress progress{
        .stars = table.levelScoreData.collectedStars(), .customers = record.customerserve, .food = record.foodserve};
    if (stallOf(shop).newer)
        countNewer(progress, table);
    else
        countClassic(progress, table, shop);
    return progress;
}

StallProgress StallProgress::mendAndCount(ShopName shop, const StallTable& table) {
    StallRecord& record = table.save();
    if (countsLockedLevels(shop))
        record.numberupgradeItem = std::max(record.numberupgradeItem, sumOfLevels(table.upgradeItem));
    int percent = of(shop, table).percent;

    if (shop == ShopName::Boutique) mendBoutiqueCounters(table);
    // Caps the counter at the number of items: with 12 items a stored 14 becomes 12, and a 9
    // stays.
    if (countsLockedLevels(shop) || shop == ShopName::Boutique || shop == ShopName::Snack)
        record.unlockItem = std::min(record.unlockItem, static_cast<int>(table.upgradeItem.size()));
    // Counts again, so that the numbers beside the percentage come from the mended record.
    StallProgress progress = of(shop, table);
    progress.percent = percent;
    return progress;
}
