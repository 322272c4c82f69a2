/*
 * Leads boosts from the lists to the level. The selection panel collects picks in powerUpList,
 * openLevel() loads them into the level's buttons, and each button reports back here when its
 * boost starts or ends, which sets the flag in RunningBoosts and locks or unlocks the other
 * buttons. Picks don't touch the stock; a tap in the level does. A restart empties only the
 * running buttons, while leaving the level empties everything. There is one live manager, made
 * together with the HUD.
 */
#include "meta/boosts/power_up_manager.h"

#include "engine/motion/tween.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/boosts/running_boosts.h"
#include "save/other_data.h"
#include "tables/stalls.h"

// Set in created(), so it may only be read once the HUD exists; the() sees to that.
static Ref<PowerUpManager> live;

PowerUpManager& PowerUpManager::the() {
    GUIManager::the();  // makes the HUD if need be, and this component with it
    return *live;
}

static void refresh(const ScrollView& list) {
    for (auto& entry : list.content->children()) entry->get<PowerUpSelectionButton>()->refresh();
}

void PowerUpManager::created() {
    live = this;
    GUIManager::restartingEvent.add(this, &PowerUpManager::restartAllPowerUp);
    SaveData::loadCompletedEvent.add(this, &PowerUpManager::deselectAllPowerUp);  // that save may own fewer
    World::the().sceneLoaded.add(this, &PowerUpManager::arrive);
    // What the player can afford changes with the gems, so the purchase buttons are looked at
    // again.
    GUIManager::totalGemsEvent.add(this, [this](int) { refresh(*purchaseScrollRect); });
}

// Leaving a level by any way empties the picks. Before a level they stay, even if the player visits a shop.
void PowerUpManager::arrive(const std::string& scene) {
    powerUpInfoPanel->setActive(false);
    // selectedPowerUpPanel is switched on by openLevel(), so while it is off no level has been
    // entered and the picks are kept.
    if (selectedPowerUpPanel->isOn() && !stallPlayedIn(scene)) resetAllPowerUp();
}

void PowerUpManager::openPowerUpSelectionPanel(const std::string& scene) {
    levelSceneName = scene;
    showSelection();
    // The selection is filled first and the tutorial then takes its place; leaving the tutorial
    // shows the selection again.
    if (SaveData::gameData().powerUpNewData.isFirstTimeUsePowerUp) openTutorialPanel();
}

static void fill(ScrollView& list, const std::string& entry) {
    Object& content = *list.content;
    for (auto& powerUp : PowerUpData::all()) {
        // The entry's index, from its address within the vector. Children are reused by place:
        // with 5 boosts and 3 children, 0 to 2 are filled anew, and 3 and 4 are made.
        std::size_t place = &powerUp - PowerUpData::all().data();
        Object& one = place < content.children().size() ? *content.child(place) : scenes::make(entry, &content);
        one.rename(powerUp.ID);
        one.get<PowerUpSelectionButton>()->show(powerUp);
    }
    list.scrollTo(0);
}

void PowerUpManager::showSelection() {
    GUIManager::the().changePanel(powerUpSelectPanel);
    fill(*selectionScrollRect, "boosts/selection");
    refreshSelection();
}

void PowerUpManager::openPurchasePanel() {
    // Must be read before the next line changes the current panel.
    buysForLevel = GUIManager::the().currentPanel == powerUpSelectPanel;
    GUIManager::the().changePanel(powerUpPurchasePanel);
    fill(*purchaseScrollRect, "boosts/purchase");
}

void PowerUpManager::leavePurchasePanel() {
    if (buysForLevel)
        showSelection();
    else
        GUIManager::the().closePanel();
}

void PowerUpManager::openTutorialPanel() {
    GUIManager::the().changePanel(powerUpTutorialPanel);
    customSideScrollRect->initializeVariables();
}

void PowerUpManager::leaveTutorialPanel() {
    // Cleared on leaving, not on opening, so a tutorial that was never left this way opens again
    // next time.
    SaveData::gameData().powerUpNewData.isFirstTimeUsePowerUp = false;
    showSelection();
}

void PowerUpManager::refreshSelection() {
    refresh(*selectionScrollRect);
    powerUpAmountText->words = std::to_string(powerUpList.size()) + " / " + std::to_string(maxPowerUpSelection);
}

int PowerUpManager::picked(const PowerUp& powerUp) const {
    // Compares addresses, so picks must point into PowerUpData::all(). A boost picked twice stands
    // in the list twice and gives 2.
    return static_cast<int>(std::ranges::count(powerUpList, &powerUp));
}

void PowerUpManager::selectPowerUp(const PowerUp& powerUp) {
    // Neither the stock nor the limit is checked here; the entry's add button can only be tapped
    // while both allow it.
    powerUpList.push_back(&powerUp);
    refreshSelection();
}

void PowerUpManager::deselectPowerUp(const PowerUp& powerUp) {
    auto found = std::ranges::find(powerUpList, &powerUp);
    // Takes out one pick, not all of this boost: two of a kind become one.
    if (found != powerUpList.end()) powerUpList.erase(found);
    refreshSelection();
}

void PowerUpManager::deselectAllPowerUp() {
    powerUpList.clear();
    refreshSelection();
}

void PowerUpManager::purchasePowerUp(const PowerUp& powerUp) {
    if (OtherData::gems() < powerUp.price || !GUIManager::the().buyWithGems(powerUp.price)) return;
    ++powerUp.storeAmount();
    SoundHandler::playSound("purchase");
    purchasePowerUpEvent(powerUp.type);
}

void PowerUpManager::giftBoxPowerUp(PowerUpType type, int amount) {
    // If several boosts share the type, the first in the list gets the gift.
    auto found = std::ranges::find(PowerUpData::all(), type, &PowerUp::type);
    if (found != PowerUpData::all().end()) found->storeAmount() += amount;
}

void PowerUpManager::openInfoPanel(const PowerUp& powerUp) {
    infoImage->drawing = powerUp.sprite;
    infoText->words = withValues(LocalizationManager::localize(powerUp.description), {toText(powerUp.duration)});
    powerUpInfoPanel->setActive(true);
    // A closing motion may still be under way, and its end would switch the panel off again.
    motion::kill(*powerUpInfoPanel);
    powerUpInfoPanel->scale = {};
    motion::scale(*powerUpInfoPanel, {1, 1}, 0.4f).ease(Ease::outBack).inRealTime();
}

void PowerUpManager::closeInfoPanel() {
    motion::kill(*powerUpInfoPanel);
    // The panel goes off only when it has shrunk, or the motion would not be seen.
    motion::scale(*powerUpInfoPanel, {}, 0.4f).ease(Ease::inBack).inRealTime().then([this] {
        powerUpInfoPanel->setActive(false);
    });
}

void PowerUpManager::openLevel() {
    GUIManager::the().openScene(levelSceneName);
    // The shorter list sets the bound: with 2 picks and 3 buttons, the third button is left as it
    // was, which is empty after resetAllPowerUp().
    for (std::size_t i = 0; i < std::min(powerUpList.size(), selectedPowerUpButton.size()); ++i)
        selectedPowerUpButton[i]->setupButton(*powerUpList[i]);
    selectedPowerUpPanel->setActive(true);
    // The boosts stay locked until the level calls this with true.
    powerUpActivateButtonInteractable(false);
}

void PowerUpManager::powerUpActivateButtonInteractable(bool state) {
    // Remembered, because boosts that start or end later refresh the buttons too and must know
    // whether the level runs.
    levelRuns = state;
    refreshButtons();
}

// Two boosts of one type never run together, nor do double and triple profit.
static bool excludes(const PowerUp& one, const PowerUp& other) {
    auto isProfit = [](const PowerUp& it) {
        return it.type == PowerUpType::DoubleProfit || it.type == PowerUpType::TripleProfit;
    };
    return one.type == other.type || (isProfit(one) && isProfit(other));
}

void PowerUpManager::refreshButtons() {
    for (auto& button : selectedPowerUpButton) {
        // The search includes the button itself, so a running boost locks its own button as well.
        // While DoubleProfit runs, a second DoubleProfit and a TripleProfit are locked, and other
        // types stay open. The check of button->powerUp() must come before excludes(), which needs
        // both boosts; an activated button is sure to hold one.
        bool excluded = std::ranges::any_of(selectedPowerUpButton, [&](auto& other) {
            return other->isActivated() && button->powerUp() && excludes(*other->powerUp(), *button->powerUp());
        });
        button->letTouch(levelRuns && button->powerUp() && !excluded);
    }
}

void PowerUpManager::activatePowerUp(const PowerUp& powerUp) {
    RunningBoosts::set(powerUp.type, true);
    refreshButtons();
    showPowerUpEffect(powerUp.sprite);
    SoundHandler::playSound("boost");
    usePowerUpEvent(powerUp.type);
}

void PowerUpManager::deactivatePowerUp(const PowerUp& powerUp) {
    // The flag belongs to the type, not to the button. That works because two boosts of one type
    // can't run together.
    RunningBoosts::set(powerUp.type, false);
    refreshButtons();
}

void PowerUpManager::restartAllPowerUp() {
    for (auto& button : selectedPowerUpButton)
        if (button->isActivated()) button->resetButton();
    // resetButton() stops a button's routine without calling deactivatePowerUp(), so the flags
    // have to be cleared here.
    RunningBoosts::stopAll();
    powerUpActivateButtonInteractable(false);
}

void PowerUpManager::resetAllPowerUp() {
    // Unlike a restart, this also empties the buttons whose boosts were not used.
    for (auto& button : selectedPowerUpButton) button->resetButton();
    RunningBoosts::stopAll();
    deselectAllPowerUp();
    powerUpActivateButtonInteractable(false);
    selectedPowerUpPanel->setActive(false);
}

void PowerUpManager::showPowerUpEffect(const std::string& drawing) {
    Object& effect = powerUpActivateEffect->object();
    // Scale and timer belong to the object, the fade to the sprite, so both are stopped. Otherwise
    // the timer of an earlier boost could hide this effect too soon.
    motion::kill(effect);
    motion::kill(*powerUpActivateEffect);
    powerUpActivateEffect->drawing = drawing;
    // Undoes the fade of the last time.
    powerUpActivateEffect->colour = {};
    effect.setActive(true);
    effect.scale = {};
    motion::scale(effect, {1, 1}, 0.5f).ease(Ease::outBack).inRealTime();
    motion::fade(*powerUpActivateEffect, 0, 1).ease(Ease::linear);
    // Later than the growth of 0.5 and the fade of 1, so neither is cut off.
    motion::after(effect, 1.5f, [&effect] { effect.setActive(false); });
}

void PowerUpManager::describe(Type<PowerUpManager>& type) {
    using This = PowerUpManager;
    // Private methods are registered as well, so that the panels' buttons can reach them by these
    // names.
    type.field("maxPowerUpSelection", &This::maxPowerUpSelection, "taken into one level")
        .field("powerUpSelectPanel", &This::powerUpSelectPanel)
        .field("selectionScrollRect", &This::selectionScrollRect)
        .field("powerUpPurchasePanel", &This::powerUpPurchasePanel)
        .field("purchaseScrollRect", &This::purchaseScrollRect)
        .field("powerUpTutorialPanel", &This::powerUpTutorialPanel, "opens by itself the first time")
        .field("customSideScrollRect", &This::customSideScrollRect, "its pages")
        .field("powerUpAmountText", &This::powerUpAmountText, "how many are picked, of how many")
        .field("powerUpInfoPanel", &This::powerUpInfoPanel)
        .field("infoImage", &This::infoImage)
        .field("infoText", &This::infoText)
        .field("selectedPowerUpPanel", &This::selectedPowerUpPanel, "there during a level")
        .field("selectedPowerUpButton", &This::selectedPowerUpButton, "as many as can be picked")
        .field("powerUpActivateEffect", &This::powerUpActivateEffect)
        .method("OpenSelectionPanel", &This::showSelection)
        .method("OpenPurchasePanel", &This::openPurchasePanel)
        .method("LeavePurchasePanel", &This::leavePurchasePanel)
        .method("OpenTutorialPanel", &This::openTutorialPanel)
        .method("LeaveTutorialPanel", &This::leaveTutorialPanel)
        .method("CloseInfoPanel", &This::closeInfoPanel)
        .method("OpenLevel", &This::openLevel);
}
