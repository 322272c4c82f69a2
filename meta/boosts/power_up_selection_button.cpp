/*
 * Shows one boost as an entry of a list and hands its taps to the manager. One class serves both
 * lists, and the parts that are set decide what it does: with an addButton it is an entry for
 * picking, otherwise it just shows the stock. show() must come first, as refresh() and the taps
 * use the boost it stores.
 */
#include "meta/boosts/power_up_selection_button.h"

#include "foundation/texts/localization_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "save/other_data.h"

void PowerUpSelectionButton::show(const PowerUp& shown) {
    powerUp = &shown;
    nameText->words = LocalizationManager::localize(shown.name);
    iconImage->drawing = shown.sprite;
    if (priceText) priceText->words = std::to_string(shown.price);
    refresh();
}

void PowerUpSelectionButton::refresh() {
    auto& manager = PowerUpManager::the();
    // Picking leaves the stock alone, so the picks are taken off here: 5 owned and 2 picked shows
    // 3. In the shop nothing is taken off.
    int picked = addButton ? manager.picked(*powerUp) : 0, left = powerUp->storeAmount() - picked;
    amountText->words = std::to_string(left);
    if (purchaseButton) purchaseButton->interactable = powerUp->price <= OtherData::gems();
    // The parts below exist only on an entry for picking.
    if (!addButton) return;
    selectedAmountText->words = std::to_string(picked);
    // One left is not enough if the picks have reached the manager's limit.
    addButton->interactable = left > 0 && !manager.isFull();
    removeButton->interactable = picked > 0;
    object().get<Sprite>()->drawing = picked > 0 ? "card-item-on" : "card-item";
}

// No refresh is needed here: the manager refreshes the whole list, since one pick can lock every
// add button.
void PowerUpSelectionButton::select() { PowerUpManager::the().selectPowerUp(*powerUp); }
void PowerUpSelectionButton::deselect() { PowerUpManager::the().deselectPowerUp(*powerUp); }
void PowerUpSelectionButton::openInfo() { PowerUpManager::the().openInfoPanel(*powerUp); }
void PowerUpSelectionButton::purchase() {
    PowerUpManager::the().purchasePowerUp(*powerUp);
    // The stock rises after the gems are paid, so a refresh set off by the payment would still
    // show the old amount.
    refresh();
}

void PowerUpSelectionButton::describe(Type<PowerUpSelectionButton>& type) {
    type.field("nameText", &PowerUpSelectionButton::nameText)
        .field("amountText", &PowerUpSelectionButton::amountText, "how many there are, without the picked ones")
        .field("iconImage", &PowerUpSelectionButton::iconImage)
        .field("purchaseButton", &PowerUpSelectionButton::purchaseButton)
        .field("priceText", &PowerUpSelectionButton::priceText, "gems")
        .field("addButton", &PowerUpSelectionButton::addButton, "takes one into the level")
        .field("removeButton", &PowerUpSelectionButton::removeButton)
        .field("selectedAmountText", &PowerUpSelectionButton::selectedAmountText, "how many are picked")
        .method("Select", &PowerUpSelectionButton::select)
        .method("Deselect", &PowerUpSelectionButton::deselect)
        .method("Purchase", &PowerUpSelectionButton::purchase)
        .method("OpenInfo", &PowerUpSelectionButton::openInfo);
}
