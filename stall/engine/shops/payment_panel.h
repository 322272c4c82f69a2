#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "foundation/views/ui_view_controller.h"

// The newer stalls let the player choose first how to pay: with coins, with gems, or with both.
// These panels only show what their shops tell them.
class PaymentPanel : public UIViewController {
public:
    Ref<Button> coinMethodButton, gemMethodButton;
    Ref<Text> coinRequirementText, gemRequirementText;
    Ref<Object> coinSelection, gemSelection, coinGemSelection;  // marks of the chosen way
    Ref<Object> andText, orText;
    Ref<Button> upgradeButton;
    Ref<Text> upgradeButtonText;

    void enableMethodButton() { allowChoice(true); }
    void disableMethodButton() { allowChoice(false); }
    void useCoinMethodUI() { mark(coinSelection); }
    void useGemMethodUI() { mark(gemSelection); }
    void useCoinGemMethodUI() { mark(coinGemSelection); }
    void upgradeButtonInteractable(bool value) { upgradeButton->interactable = value; }
    void changeUpgradeButtonTextTo(const std::string& name) { upgradeButtonText->words = name; }
    static void describe(Type<PaymentPanel>& type);

protected:
    void showPrice(const std::string& coins, const std::string& gems);

private:
    void allowChoice(bool allowed);
    void mark(const Ref<Object>& chosen);
};

// For food and utensils.
class UpgradeInfoPanel : public PaymentPanel {
public:
    Ref<Sprite> itemImage, upgradeIcon;
    Ref<Text> currentState, upgradeState;  // the value now, and after the upgrade
    Ref<Text> itemDescription, expText;
    std::string coinIcon = "coin", timeIcon = "clock";

    void updateItemSprite(const std::string& drawing) { itemImage->drawing = drawing; }
    void updateStateText(const std::string& current, const std::string& upgrade);
    void updateItemDescription(const std::string& description) { itemDescription->words = description; }
    void updateRequirementAndReward(const std::string& coins, const std::string& gems, const std::string& exp);
    void changeUpgradeIconToCoin() { upgradeIcon->drawing = coinIcon; }
    void changeUpgradeIconToTime() { upgradeIcon->drawing = timeIcon; }
    static void describe(Type<UpgradeInfoPanel>& type);
};

// For the interior.
class ItemInfoPanelManager : public PaymentPanel {
public:
    Ref<Text> itemName, itemDescription;
    Ref<Sprite> itemImage;

    void updateItemInfo(const std::string& name, const std::string& description, const std::string& drawing);
    void updateCoinAndGemRequirement(const std::string& coins, const std::string& gems) { showPrice(coins, gems); }
    static void describe(Type<ItemInfoPanelManager>& type);
};
