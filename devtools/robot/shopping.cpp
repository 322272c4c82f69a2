/*
 * Spends the wallet between two levels, first in the item shop and then in the dining room, and
 * ends at the level list. bestBuy() chooses from the tables, and the taps then buy that item as a
 * player would. It is asked again after each purchase in the item shop, with the savings taken off
 * what is left, so the robot stops when nothing more fits.
 */
#include "devtools/robot/shopping.h"

#include "devtools/robot/visitor.h"
#include "save/other_data.h"
#include "tables/stall_table.h"

// With 100 coins and savings of 30, a step may cost up to 70. Gems count only for a step that
// takes both.
static bool canAfford(const UpgradeStat& step, Savings savings) {
    return step.price <= OtherData::totalMoney() - savings.coins &&
           step.playerLevelNeeded <= OtherData::playerLevel() &&
           (!step.both || step.gems <= OtherData::gems() - savings.gems);
}

static const UpgradeItem* bestBuy(const std::vector<UpgradeItem>& items, Savings savings) {
    const UpgradeItem* found = nullptr;
    for (auto& item : items) {
        auto* step = item.nextStep();
        if (!step || step->benefit <= 0 || item.upgrading() || !canAfford(*step, savings)) continue;
        // Locked items are passed over, except those of the Interior category.
        if (!item.unlock() && item.category != "Interior") continue;
        if (!find(item.name)) continue;  // not for sale
        // The strict comparison keeps the first of several items at the same price.
        if (!found || step->price < found->nextStep()->price) found = &item;
    }
    return found;
}

// Scrolls the list of goods until one sees it.
static void scrollToGoods(Play& play, const std::string& name) {
    // Twelve swipes at most, so a list that can't move far enough doesn't hold the robot forever.
    // The swipe goes against the item's distance from the list, with at most 300 pixels at a time.
    for (int i = 0; i < 12 && find(name); ++i) {
        float away = find(name)->worldPosition().y - find("list")->worldPosition().y;
        if (std::abs(away) < 2.4f) return;
        play.swipe("list", {0, std::clamp(-away * pixelsPerUnit, -300.f, 300.f)});
    }
}

static void buyItems(Visitor& visitor, const StallTable& table, Savings savings) {
    // A shop without tabs still gets one round. The first tab isn't tapped, so it has to be the
    // open one on arrival.
    for (std::size_t list = 0; list < std::max<std::size_t>(table.shops.tabs.size(), 1); ++list) {
        if (list) visitor.tap(table.shops.tabs[list]);
        while (auto* item = bestBuy(table.upgradeItem, savings)) {
            int before = item->level();
            scrollToGoods(visitor.play, item->name);
            visitor.tap(item->name);
            visitor.tap(find("Buy") ? "Buy" : "BuyForCoins");
            // Without a new level bestBuy() would choose the same item again, and this loop would
            // never end.
            if (item->level() == before) throw std::runtime_error("The shop doesn't sell " + item->name + ".");
        }
    }
}

static void buyForDiningRoom(Visitor& visitor, const StallTable& table, Savings savings) {
    visitor.tap("done");
    // One purchase per visit at most, unlike in the item shop.
    auto* item = bestBuy(table.upgradeInteriorItem, savings);
    if (!item) return;
    visitor.tap(item->name);
    visitor.tap("buy");
    visitor.tap("Buy");  // where the way to pay is chosen first
    if (find("List")) visitor.tap("Close");
}

void goShopping(Visitor& visitor, Savings savings) {
    const Stall& stall = stallHere();
    const StallTable& table = StallTable::here();
    visitor.goTo(stall.shop, Visitor::canPress("Shop") ? "Shop" : "Continue");
    if (World::the().scene() == stall.shop) {  // the shop's lesson leads on by itself
        buyItems(visitor, table, savings);
        visitor.goTo(stall.interior, "Interior");
    }
    buyForDiningRoom(visitor, table, savings);
    visitor.goTo(stall.levels, "Levels");
}
