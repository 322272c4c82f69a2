#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "save/game_data.h"

enum class RewardItemType { Coins, Gems, PowerUp, None };
inline const Names& namesOf(RewardItemType) {
    static const Names names{{"Coins", 0}, {"Gems", 1}, {"PowerUp", 2}, {"None", 3}};
    return names;
}

// A prize of the wheel or of a gift box. Only gems and boosts are paid; the other types are just shown.
struct RewardItem {
    RewardItemType type = RewardItemType::None;
    int amount = 1;
    PowerUpType powerUp = PowerUpType::None;
    std::string itemSprite;  // drawing; empty: the usual one of its type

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
