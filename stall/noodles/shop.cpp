#include "stall/noodles/shop.h"

#include "engine/scene/object.h"
#include "foundation/texts/localization_manager.h"

namespace noodles {
void UpgradeManagerNoodles::addEntry(const UpgradeItem& one) {
    ItemShop::addEntry(one);
    std::string needs = "noodles/Needs/" + one.name;
    if (!LocalizationManager::hasKey(needs)) return;
    spacer->children().back()->get<ItemButton>()->lock->getBelow<Text>()->words = LocalizationManager::localize(needs);
}
}  // namespace noodles
