#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "meta/boosts/power_up.h"

// A boost on the panel where they are picked for a level, or on the one where they are bought.
class PowerUpSelectionButton : public Component {
public:
    Ref<Text> nameText, amountText;
    Ref<Sprite> iconImage;
    // To buy one more.
    Ref<Button> purchaseButton;
    Ref<Text> priceText;
    // To take one into the level, or leave it.
    Ref<Button> addButton, removeButton;
    Ref<Text> selectedAmountText;

    void show(const PowerUp& powerUp);
    void refresh();
    static void describe(Type<PowerUpSelectionButton>& type);

private:
    void select();
    void deselect();
    void purchase();
    void openInfo();

    const PowerUp* powerUp = nullptr;
};
