#pragma once

#include "stall/engine/level/level_result.h"
#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"
#include "stall/engine/shops/level_list.h"

// What the Boutique's result, list and shops do in their own way.
namespace boutique {
// Counts the won levels anew at each win.
class BoutiqueResult : public LevelResult {
public:
    static void describe(Type<BoutiqueResult>& type) { type.base<LevelResult>(); }

protected:
    void keepResult() override;
};

class BoutiqueLevelList : public LevelList {
public:
    void openLevel(int level) override;
    static void describe(Type<BoutiqueLevelList>& type) { type.base<LevelList>(); }
};

// A step also shortens the heroine's search at the item's shelf.
class BoutiqueItemShop : public ItemShop {
public:
    Ref<Text> timeNow, timeAfter;
    void started() override;
    static void describe(Type<BoutiqueItemShop>& type);

protected:
    void showOffer() override;
    void purchased() override;
};

// Rooms, tables and the cashier save the heroine's time. A locked one is first bought to be there at all.
class BoutiqueInteriorShop : public InteriorShop {
public:
    void started() override;
    static void describe(Type<BoutiqueInteriorShop>& type) { type.base<InteriorShop>(); }

protected:
    bool isForSale(const UpgradeItem& thing) const override;
    std::string promise(const UpgradeItem& thing) const override;
    void build(const UpgradeItem& thing) override;
};
}  // namespace boutique
