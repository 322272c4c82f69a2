#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/button.h"
#include "meta/boosts/power_up.h"

// Beside the kitchen during a level: holds a picked power-up, until a tap lets it work and it is used up.
class PowerUpActivateButton : public Component {
public:
    Ref<Sprite> icon;
    Ref<Sprite> duration;  // fills up while it works

    void setupButton(const PowerUp& loaded);
    void resetButton();  // empty
    void activatePower();

    const PowerUp* powerUp() const { return loaded; }  // nullptr: empty
    bool isActivated() const { return active; }
    void letTouch(bool can);
    static void describe(Type<PowerUpActivateButton>& type);

private:
    Routine work();

    const PowerUp* loaded = nullptr;
    bool active = false;
};
