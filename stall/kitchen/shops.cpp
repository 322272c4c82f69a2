#include "stall/kitchen/shops.h"

#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"

namespace kitchen {
static void allowMenu(bool allowed) {
    if (auto& menu = GUIManager::the().menuBtn) menu->interactable = allowed;
}

void LevelManagerKitchen::started() {
    LevelList::started();
    TutorialCore::start("FirstTimeLevel", "Level");
}

void UpgradeManagerKitchen::started() {
    ItemShop::started();
    if (!TutorialCore::start("FirstTimeItem", "UpgradeItem")) return;
    continueBtn->interactable = interiorBtn->interactable = false;
    allowMenu(false);
    showOffer();
}

bool UpgradeManagerKitchen::isPresent() const { return TutorialCore::tutorial && item->level() == 0; }
void UpgradeManagerKitchen::purchased() { interiorBtn->interactable = true; }

void UpgradeManagerKitchen::describe(Type<UpgradeManagerKitchen>& type) {
    type.base<ItemShop>()
        .field("continueBtn", &UpgradeManagerKitchen::continueBtn, "back to the levels")
        .field("interiorBtn", &UpgradeManagerKitchen::interiorBtn, "on to the dining room");
}

void InteriorUpgradeKitchen::started() {
    InteriorShop::started();
    if (TutorialCore::start("FirstTimeInterior", "UpgradeInterior")) letLeave(false);
}

void InteriorUpgradeKitchen::letLeave(bool may) {
    continueBtn->interactable = kitchenBtn->interactable = may;
    allowMenu(may);
}

// The table stands, and the tutorial is over; even if the player waited instead of paying gems.
void InteriorUpgradeKitchen::collected() {
    if (TutorialCore::tutorial) TutorialCore::endEvent();
    letLeave(true);
}

void InteriorUpgradeKitchen::describe(Type<InteriorUpgradeKitchen>& type) {
    type.base<InteriorShop>()
        .field("continueBtn", &InteriorUpgradeKitchen::continueBtn, "back to the levels")
        .field("kitchenBtn", &InteriorUpgradeKitchen::kitchenBtn, "back to the item shop");
}
}  // namespace kitchen
