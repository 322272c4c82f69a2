#pragma once

#include "engine/draw/sprite.h"
#include "engine/ui/button.h"
#include "meta/boosts/power_up.h"

// A button in a level that holds one picked boost. A tap starts the boost and uses it up.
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
