/*
 * Takes one picked boost from loaded through running to empty. A tap uses one from the stock,
 * tells the manager and starts a routine that fills the duration sprite and finally ends the
 * boost.
 */
#include "meta/boosts/power_up_activate_button.h"

#include "meta/boosts/power_up_manager.h"

void PowerUpActivateButton::setupButton(const PowerUp& powerUp) {
    resetButton();
    loaded = &powerUp;
    icon->drawing = powerUp.sprite;
    icon->visible = object().get<Sprite>()->visible = true;
}

void PowerUpActivateButton::resetButton() {
    stopRoutines();
    loaded = nullptr;
    active = false;
    duration->amount = 0;
    icon->visible = object().get<Sprite>()->visible = false;
    letTouch(false);
}

void PowerUpActivateButton::letTouch(bool can) {
    auto* button = object().get<Button>();
    button->interactable = can;
    button->fades = !active;  // a running boost stays bright, though it can't be tapped
}

void PowerUpActivateButton::activatePower() {
    if (active || !loaded) return;
    // Set before the manager is called, which looks at it to lock the buttons.
    active = true;
    --loaded->storeAmount();
    PowerUpManager::the().activatePowerUp(*loaded);
    start(work());
}

Routine PowerUpActivateButton::work() {
    // An infinite boost does not leave this loop; resetButton() has to stop the routine.
    for (Seconds timer = 0; loaded->infinite || timer < loaded->duration; timer += Time::delta()) {
        duration->amount = loaded->infinite ? 1 : timer / loaded->duration;
        co_await nextFrame();
    }
    // Kept because resetButton() clears loaded. The reset comes first, so the manager no longer
    // sees this button as running when it unlocks the others.
    const PowerUp& over = *loaded;
    resetButton();
    PowerUpManager::the().deactivatePowerUp(over);
}

void PowerUpActivateButton::describe(Type<PowerUpActivateButton>& type) {
    type.field("icon", &PowerUpActivateButton::icon)
        .field("duration", &PowerUpActivateButton::duration, "fills up while it works")
        .method("ActivatePower", &PowerUpActivateButton::activatePower);
}
