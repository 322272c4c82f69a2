#pragma once

#include "engine/core/event.h"
#include "engine/ui/scroll_view.h"
#include "foundation/views/custom_side_scroll_rect.h"
#include "meta/boosts/power_up_activate_button.h"
#include "meta/boosts/power_up_selection_button.h"

// Boosts: picked or bought before a level, used up while it is played. Its panels lie in assets/templates/boosts.
class PowerUpManager : public Component {
public:
    static PowerUpManager& the();
    static inline Event<PowerUpType> purchasePowerUpEvent, usePowerUpEvent;

    // Level lists open a level through this: the panel's start button leads to the play scene.
    void openPowerUpSelectionPanel(const std::string& scene);
    // Adds to the stock. Nothing happens if no boost is of that type.
    void giftBoxPowerUp(PowerUpType type, int amount);

    // For the levels: whether the picked ones can be used now.
    void powerUpActivateButtonInteractable(bool state);
    void restartAllPowerUp();  // the level starts anew: running boosts end, unused ones stay
    void resetAllPowerUp();    // the level is left: nothing is picked any more

    int maxPowerUpSelection = 3;  // taken into one level

    // For the entries of the lists.
    int picked(const PowerUp& powerUp) const;
    bool isFull() const { return static_cast<int>(powerUpList.size()) >= maxPowerUpSelection; }
    void selectPowerUp(const PowerUp& powerUp);
    void deselectPowerUp(const PowerUp& powerUp);
    void purchasePowerUp(const PowerUp& powerUp);
    void openInfoPanel(const PowerUp& powerUp);

    // For the buttons in the level.
    void activatePowerUp(const PowerUp& powerUp);
    void deactivatePowerUp(const PowerUp& powerUp);

    Ref<Object> powerUpSelectPanel, powerUpPurchasePanel, powerUpTutorialPanel;
    Ref<ScrollView> selectionScrollRect, purchaseScrollRect;
    Ref<CustomSideScrollRect> customSideScrollRect;  // the pages that explain boosts
    Ref<Text> powerUpAmountText;                     // "2 / 3"
    Ref<Object> powerUpInfoPanel;
    Ref<Sprite> infoImage;
    Ref<Text> infoText;
    Ref<Object> selectedPowerUpPanel;  // there during a level
    std::vector<Ref<PowerUpActivateButton>> selectedPowerUpButton;
    Ref<Sprite> powerUpActivateEffect;

    void created() override;
    static void describe(Type<PowerUpManager>& type);

private:
    void showSelection();
    void openPurchasePanel();
    void leavePurchasePanel();
    void openTutorialPanel();
    void leaveTutorialPanel();
    void closeInfoPanel();
    void openLevel();
    void deselectAllPowerUp();
    void refreshSelection();
    void refreshButtons();
    void showPowerUpEffect(const std::string& drawing);
    void arrive(const std::string& scene);

    std::string levelSceneName;
    std::vector<const PowerUp*> powerUpList;  // picked, one entry for each
    bool levelRuns = false;
    bool buysForLevel = false;  // the shop was opened from the selection, not from the menu
};
