#include "stall/kitchen/shops.h"

#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"

static void allowMenu(bool allowed) {
    if (auto& menu = GUIManager::the().menuBtn) menu->interactable = allowed;
}

void LevelManagerKitchen::started() {
    LevelManager_Old::started();
    TutorialCore::start("FirstTimeLevel", "Level");
}

static const std::string itemKey = "FirstTimeItem";

void UpgradeManagerKitchen::started() {
    UpgradeManager::started();
    if (!TutorialCore::start(itemKey, "UpgradeItem")) return;
    continueBtn->interactable = interiorBtn->interactable = false;
    allowMenu(false);
}

bool UpgradeManagerKitchen::mayBeUnpaid() const { return GameDataPlayerPrefs::getInt(itemKey, 0) == 2; }
void UpgradeManagerKitchen::selected() { TutorialCore::advance(itemKey, 1, 2, "UpgradeItem"); }
void UpgradeManagerKitchen::purchased() {
    interiorBtn->interactable = true;
    TutorialCore::advance(itemKey, 2, 3, "UpgradeItem");
}

void UpgradeManagerKitchen::describe(Type<UpgradeManagerKitchen>& type) {
    type.base<UpgradeManager>()
        .field("continueBtn", &UpgradeManagerKitchen::continueBtn, "back to the levels")
        .field("interiorBtn", &UpgradeManagerKitchen::interiorBtn, "on to the dining room");
}

void InteriorUpgradeKitchen::started() {
    UpgradeInteriorManager::started();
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
    type.base<UpgradeInteriorManager>()
        .field("continueBtn", &InteriorUpgradeKitchen::continueBtn, "back to the levels")
        .field("kitchenBtn", &InteriorUpgradeKitchen::kitchenBtn, "back to the item shop");
}
