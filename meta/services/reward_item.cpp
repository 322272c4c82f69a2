/*
 * Gives a prize its picture, its label and its payout, the same way for each place that shows or
 * pays one.
 */
#include "meta/services/reward_item.h"

#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"

std::string RewardItem::drawing() const {
    if (!itemSprite.empty()) return itemSprite;
    if (type == RewardItemType::Coins) return "coin";
    if (type == RewardItemType::Gems) return "gem";
    auto found = std::ranges::find(PowerUpData::all(), powerUp, &PowerUp::type);
    // The type is checked as well, because the search above runs for every type that gets this
    // far. A boost that isn't in the list has no drawing, and `found` must not be read then.
    return type == RewardItemType::PowerUp && found != PowerUpData::all().end() ? found->sprite : "";
}

void RewardItem::pay(Vec2 from) const {
    if (type == RewardItemType::PowerUp) PowerUpManager::the().giftBoxPowerUp(powerUp, amount);
    if (type != RewardItemType::Gems) return;
    GUIManager::the().updatePlayerGems(amount, true);
    flyCoins(from, "GemPoints", "gem", amount);
}

void RewardItem::describe(Type<RewardItem>& type) {
    type.field("type", &RewardItem::type)
        .field("amount", &RewardItem::amount)
        .field("powerUp", &RewardItem::powerUp, "for the type PowerUp")
        .field("drawing", &RewardItem::itemSprite, "instead of the usual one of its type");
}

// created() passes the frame's own item, so `prize` and `item` can be one object; assigning it to
// itself changes nothing.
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
