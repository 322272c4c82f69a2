#include "stall/engine/shops/payment_panel.h"

void PaymentPanel::allowChoice(bool allowed) {
    coinMethodButton->interactable = gemMethodButton->interactable = allowed;
}

void PaymentPanel::mark(const Ref<Object>& chosen) {
    for (auto& one : {coinSelection, gemSelection, coinGemSelection}) one->setActive(one == chosen);
    andText->setActive(chosen == coinGemSelection);
    orText->setActive(chosen != coinGemSelection);
}

void PaymentPanel::showPrice(const std::string& coins, const std::string& gems) {
    coinRequirementText->words = coins;
    gemRequirementText->words = gems;
}

void UpgradeInfoPanel::updateStateText(const std::string& current, const std::string& upgrade) {
    currentState->words = current;
    upgradeState->words = upgrade;
}

void UpgradeInfoPanel::updateRequirementAndReward(const std::string& coins, const std::string& gems,
                                                  const std::string& exp) {
    showPrice(coins, gems);
    expText->words = exp;
}

void ItemInfoPanelManager::updateItemInfo(const std::string& name, const std::string& description,
                                          const std::string& drawing) {
    itemName->words = name;
    itemDescription->words = description;
    itemImage->drawing = drawing;
}

void PaymentPanel::describe(Type<PaymentPanel>& type) {
    type.base<UIViewController>()
        .field("coinMethodButton", &PaymentPanel::coinMethodButton)
        .field("gemMethodButton", &PaymentPanel::gemMethodButton)
        .field("coinRequirementText", &PaymentPanel::coinRequirementText)
        .field("gemRequirementText", &PaymentPanel::gemRequirementText)
        .field("coinSelection", &PaymentPanel::coinSelection, "seen while coins are chosen")
        .field("gemSelection", &PaymentPanel::gemSelection)
        .field("coinGemSelection", &PaymentPanel::coinGemSelection)
        .field("andText", &PaymentPanel::andText, "between the prices when both are paid")
        .field("orText", &PaymentPanel::orText)
        .field("upgradeButton", &PaymentPanel::upgradeButton)
        .field("upgradeButtonText", &PaymentPanel::upgradeButtonText);
}

void UpgradeInfoPanel::describe(Type<UpgradeInfoPanel>& type) {
    type.base<PaymentPanel>()
        .field("itemImage", &UpgradeInfoPanel::itemImage)
        .field("upgradeIcon", &UpgradeInfoPanel::upgradeIcon)
        .field("currentState", &UpgradeInfoPanel::currentState)
        .field("upgradeState", &UpgradeInfoPanel::upgradeState)
        .field("itemDescription", &UpgradeInfoPanel::itemDescription)
        .field("expText", &UpgradeInfoPanel::expText);
}

void ItemInfoPanelManager::describe(Type<ItemInfoPanelManager>& type) {
    type.base<PaymentPanel>()
        .field("itemName", &ItemInfoPanelManager::itemName)
        .field("itemDescription", &ItemInfoPanelManager::itemDescription)
        .field("itemImage", &ItemInfoPanelManager::itemImage);
}
