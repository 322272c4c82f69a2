#include "meta/services/reward_item.h"

#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"

std::string RewardItem::drawing() const {
    auto found = std::ranges::find(PowerUpData::all(), powerUp, &PowerUp::type);
    return powerUp == PowerUpType::None || found == PowerUpData::all().end() ? "gem" : found->sprite;
}

void RewardItem::pay(Vec2 from) const {
    if (powerUp != PowerUpType::None) return PowerUpManager::the().giftBoxPowerUp(powerUp, amount);
    GUIManager::the().updatePlayerGems(amount, true);
    flyCoins(from, "GemPoints", "gem", amount);
}

void RewardItem::describe(Type<RewardItem>& type) {
    type.field("amount", &RewardItem::amount).field("powerUp", &RewardItem::powerUp, "None: gems");
}

void RewardItemFrame::setRewardItem(const RewardItem& prize) {
    item = prize;
    itemImage->drawing = prize.drawing();
    amountText->words = "x" + std::to_string(prize.amount);
}

void RewardItemFrame::describe(Type<RewardItemFrame>& type) {
    type.field("item", &RewardItemFrame::item)
        .field("itemImage", &RewardItemFrame::itemImage)
        .field("amountText", &RewardItemFrame::amountText);
}
