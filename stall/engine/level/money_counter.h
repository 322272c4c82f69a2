#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"

// Shows the coins of the running level in the HUD, and how far they are from its stars.
class MoneyCounter : public Component {
public:
    Ref<Sprite> moneyInGame;  // the bar
    Ref<Text> moneyInGameText;
    std::vector<Ref<Sprite>> ministars;  // three, along the bar

    void enabled() override;
    void disabled() override;
    static void describe(Type<MoneyCounter>& type);

private:
    void updatePlayerCurrentMoney(float money, bool reset);
    void calculateMiniStarPosition();
    void showStars();
    float shown = 0;
};
