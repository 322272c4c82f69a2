#pragma once

#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"
#include "stall/engine/shops/level_list.h"

namespace kitchen {
// The Kitchen is the first stall, so its menus also teach how to use them.

class KitchenLevelList : public LevelList {
public:
    void started() override;
};

// Nasi lemak first: its first step is a present. Then on to the dining room.
class KitchenItemShop : public ItemShop {
public:
    Ref<Button> continueBtn, interiorBtn;

    void started() override;
    static void describe(Type<KitchenItemShop>& type);

protected:
    bool isGift() const override;
    void purchased() override;
};

// The table first: it is a present, and so are the gems that finish it at once.
class KitchenInteriorShop : public InteriorShop {
public:
    Ref<Button> continueBtn, kitchenBtn;

    void started() override;
    static void describe(Type<KitchenInteriorShop>& type);

protected:
    void collected() override;

private:
    void letLeave(bool may);
};
}  // namespace kitchen
