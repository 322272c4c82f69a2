#pragma once

#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"
#include "stall/engine/shops/level_list.h"

namespace kitchen {
// The Kitchen is the first stall, so its menus also teach how to use them.

class LevelManagerKitchen : public LevelList {
public:
    void started() override;
};

// Nasi lemak first: its first step is a present. Then on to the dining room.
class UpgradeManagerKitchen : public ItemShop {
public:
    Ref<Button> continueBtn, interiorBtn;

    void started() override;
    static void describe(Type<UpgradeManagerKitchen>& type);

protected:
    bool isPresent() const override;
    void purchased() override;
};

// The table first: it is a present, and so are the gems that finish it at once.
class InteriorUpgradeKitchen : public InteriorShop {
public:
    Ref<Button> continueBtn, kitchenBtn;

    void started() override;
    static void describe(Type<InteriorUpgradeKitchen>& type);

protected:
    void collected() override;

private:
    void letLeave(bool may);
};
}  // namespace kitchen
