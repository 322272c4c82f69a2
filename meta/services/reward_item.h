#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "save/game_data.h"

// A prize that luck brings: gems, or power-ups of one kind.
struct RewardItem {
    int amount = 1;
    PowerUpType powerUp = PowerUpType::None;  // None: gems

    std::string drawing() const;
    void pay(Vec2 from) const;  // gems fly from there, a place in the world
    static void describe(Type<RewardItem>& type);
};

// Shows a prize: on the wheel, and once it is won.
class RewardItemFrame : public Component {
public:
    RewardItem item;
    Ref<Sprite> itemImage;
    Ref<Text> amountText;

    void setRewardItem(const RewardItem& prize);

    void created() override { setRewardItem(item); }
    static void describe(Type<RewardItemFrame>& type);
};
