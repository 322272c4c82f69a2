/*
 * Keeps earned coffee pots unlocked in the item shop and tells on locked entries what they need.
 * Unlocking comes first in started() and purchased(), because addEntry() reads unlock() to decide
 * on the text.
 */
#include "stall/noodles/shop.h"

#include "engine/scene/object.h"
#include "foundation/texts/localization_manager.h"
#include "stall/noodles/counter.h"

namespace noodles {
void NoodlesItemShop::started() {
    unlockCoffeePots();
    ItemShop::started();
}

void NoodlesItemShop::purchased() {
    unlockCoffeePots();
    fillList();
}

void NoodlesItemShop::addEntry(const UpgradeItem& one) {
    ItemShop::addEntry(one);
    std::string needs = "noodles/Needs/" + one.name;
    if (one.unlock() || !LocalizationManager::hasKey(needs)) return;
    // The entry that the base class has just added is the spacer's last child.
    spacer->children().back()->get<ItemButton>()->lock->getBelow<Text>()->words = LocalizationManager::localize(needs);
}
}  // namespace noodles
