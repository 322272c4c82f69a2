#pragma once

#include "stall/engine/shops/interior_shop.h"
#include "stall/engine/shops/item_shop.h"
#include "stall/engine/shops/level_list.h"

// The Kitchen is the first stall, so its menus also teach how to use them.

class LevelManagerKitchen : public LevelManager_Old {
public:
    void started() override;
};

// Nasi lemak first: its first step is a present. Then on to the dining room.
class UpgradeManagerKitchen : public UpgradeManager {
public:
    Ref<Button> continueBtn, interiorBtn;

    void started() override;
    static void describe(Type<UpgradeManagerKitchen>& type);

protected:
    bool mayBeUnpaid() const override;
    void selected() override;
    void purchased() override;
};

// The table first: it is a present, and so are the gems that finish it at once.
class InteriorUpgradeKitchen : public UpgradeInteriorManager {
public:
    Ref<Button> continueBtn, kitchenBtn;

    void started() override;
    static void describe(Type<InteriorUpgradeKitchen>& type);

protected:
    void collected() override;

private:
    void letLeave(bool may);
};
