#pragma once

#include "stall/engine/shops/item_shop.h"

namespace noodles {
// No level brings the further coffee pots, so their locks tell what does: the text noodles/Needs/ITEM. They can be
// improved as soon as they are earned.
class NoodlesItemShop : public ItemShop {
public:
    void started() override;
    static void describe(Type<NoodlesItemShop>& type) { type.base<ItemShop>(); }

protected:
    void addEntry(const UpgradeItem& one) override;
    void purchased() override;
};
}  // namespace noodles
