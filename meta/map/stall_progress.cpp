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
            progress.upgrades += item.level();
            progress.items += item.unlock() && (item.category != "Interior" || item.level() > 0);
            ++progress.allItems;
        }
    progress.allUpgrades = 4 * progress.allItems;
    progress.percent = percentOf(progress.upgrades + progress.stars + progress.items,
                                 progress.allUpgrades + 3 * static_cast<int>(table.levelScoreData.levelScoring.size()));
}

// These stalls count what was upgraded and opened in the save, where some files hold wrong numbers. They are mended
// here, after the percentage, which is right the next time.
static void countClassic(StallProgress& progress, const StallTable& table, ShopName shop) {
    StallRecord& record = table.save();
    auto& items = table.upgradeItem;
    bool allLevels = shop == ShopName::Breakfast || shop == ShopName::Sarawak;  // else only the open ones
    progress.allItems = static_cast<int>(items.size());
    progress.allUpgrades = 3 * progress.allItems - (shop == ShopName::Kitchen ? 3 : 0);

    int allStars = 0;
    for (auto& level : table.levelScoreData.levelScoring) allStars += allLevels || level.unlock() ? 3 : 0;
    if (allLevels) record.numberupgradeItem = std::max(record.numberupgradeItem, sumOfLevels(items));
    progress.percent = percentOf(progress.stars + record.numberupgradeItem + record.unlockItem,
                                 allStars + progress.allUpgrades + progress.allItems);

    if (shop == ShopName::Boutique) {
        if (record.numberupgradeItem < 1) record.numberupgradeItem = sumOfLevels(items);
        if (record.unlockItem < progress.allItems) {
            for (auto& item : items) item.unlock() |= record.level > 28;
            record.unlockItem =
                static_cast<int>(std::ranges::count_if(items, [](auto& item) { return item.unlock(); }));
        }
    }
    if (allLevels || shop == ShopName::Boutique || shop == ShopName::Snack)
        record.unlockItem = std::min(record.unlockItem, progress.allItems);
    progress.upgrades = record.numberupgradeItem;
    progress.items = record.unlockItem;
}

StallProgress StallProgress::of(ShopName shop, const StallTable& table) {
    StallRecord& record = table.save();
    StallProgress progress{
        .stars = table.levelScoreData.collectedStars(), .customers = record.customerserve, .food = record.foodserve};
    stallOf(shop).newer ? countNewer(progress, table) : countClassic(progress, table, shop);
    return progress;
}
