/*
 * Adds first-time lessons to the level list and the two shops. Each started() lets its base class
 * set up first and then asks TutorialCore to start a lesson. In the shops, a lesson that starts
 * locks the buttons that lead away. A purchase in the item shop reopens only the way to the dining
 * room, while collected() in the interior shop unlocks all that letLeave() locked.
 */
#include "stall/kitchen/shops.h"

#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"

namespace kitchen {
// The GUIManager may have no menu button, hence the test.
static void allowMenu(bool allowed) {
    if (auto& menu = GUIManager::the().menuBtn) menu->interactable = allowed;
}

void KitchenLevelList::started() {
    LevelList::started();
    TutorialCore::start("FirstTimeLevel", "Level");
}

void KitchenItemShop::started() {
    ItemShop::started();
    if (!TutorialCore::start("FirstTimeItem", "UpgradeItem")) return;
    continueBtn->interactable = interiorBtn->interactable = false;
    allowMenu(false);
    showOffer();
}

// Level 0 is part of the test, so the next step of the same item is no present, even while the
// lesson still runs.
bool KitchenItemShop::isGift() const { return TutorialCore::tutorial && item->level() == 0; }
void KitchenItemShop::purchased() { interiorBtn->interactable = true; }

void KitchenItemShop::describe(Type<KitchenItemShop>& type) {
    type.base<ItemShop>()
        .field("continueBtn", &KitchenItemShop::continueBtn, "back to the levels")
        .field("interiorBtn", &KitchenItemShop::interiorBtn, "on to the dining room");
}

void KitchenInteriorShop::started() {
    InteriorShop::started();
    if (TutorialCore::start("FirstTimeInterior", "UpgradeInterior")) letLeave(false);
}

void KitchenInteriorShop::letLeave(bool may) {
    continueBtn->interactable = kitchenBtn->interactable = may;
    allowMenu(may);
}

// The table stands, and the tutorial is over; even if the player waited instead of paying gems.
void KitchenInteriorShop::collected() {
    if (TutorialCore::tutorial) TutorialCore::endEvent();
    letLeave(true);
}

void KitchenInteriorShop::describe(Type<KitchenInteriorShop>& type) {
    type.base<InteriorShop>()
        .field("continueBtn", &KitchenInteriorShop::continueBtn, "back to the levels")
        .field("kitchenBtn", &KitchenInteriorShop::kitchenBtn, "back to the item shop");
}
}  // namespace kitchen
