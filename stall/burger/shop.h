#pragma once

#include "stall/engine/shops/item_shop.h"

namespace burger {
// A piece of equipment that no level brings.
struct BuyableEquipmentInfo {
    std::string item;
    std::string after;  // it is offered only to who has this item
    float coinPrice = 0;
    int gemPrice = 0;
    std::string itemImage;  // drawing
    static void describe(Type<BuyableEquipmentInfo>& type);
};

// Also sells more pans and a second dispenser. Once bought, they are improved like all other items.
class BurgerItemShop : public ItemShop {
public:
    std::vector<BuyableEquipmentInfo> extra;
    Ref<Object> buyPanFrame;  // on the board, while such a piece is chosen

    static void describe(Type<BurgerItemShop>& type);

protected:
    void addEntry(const UpgradeItem& one) override;
    void showOffer() override;
    void buy(UpgradeMethod method) override;

private:
    void closeBuyFryingPanInfo() { changeList(openTab); }
    const BuyableEquipmentInfo* saleOf(const UpgradeItem* one) const;  // nullptr: it is owned, or comes with a level
};
}  // namespace burger
