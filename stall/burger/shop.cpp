/*
 * Sells extra equipment for coins or gems within the ordinary item shop. The card, the offer and
 * the purchase each ask saleOf whether an item is still on sale, and leave it to ItemShop if the
 * answer is nullptr. A purchase unlocks the item, so saleOf stops finding it and the rebuilt list
 * treats it as an ordinary upgrade.
 */
#include "stall/burger/shop.h"

#include "engine/core/named.h"
#include "engine/scene/object.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"

namespace burger {
static UpgradeStat costOf(const BuyableEquipmentInfo& sale) { return {.price = sale.coinPrice, .gems = sale.gemPrice}; }

const BuyableEquipmentInfo* BurgerItemShop::saleOf(const UpgradeItem* one) const {
    // Being unlocked ends the sale, even though the entry stays in extra.
    if (!one || one->unlock()) return nullptr;
    auto found = std::ranges::find(extra, one->name, &BuyableEquipmentInfo::item);
    return found == extra.end() ? nullptr : &*found;
}

void BurgerItemShop::addEntry(const UpgradeItem& one) {
    ItemShop::addEntry(one);
    auto* sale = saleOf(&one);
    if (!sale) return;
    // The base class has just added this card as the last child, so nothing may be added in
    // between.
    Object& card = *spacer->children().back();
    auto& shown = *card.get<ItemButton>();
    auto& note = shown.lock->getBelow<Text>()->words;
    fit(*shown.picture, sale->itemImage, shown.room);
    // Until the item named by "after" is unlocked, the card keeps its locked look and its note
    // speaks of that item's level. If no such item is found, the piece is for sale at once.
    if (auto* first = findNamed(StallTable::here().upgradeItem, sale->after); first && !first->unlock()) {
        note = levelOf(*first);
        return;
    }
    note = LocalizationManager::localize("burger/ForSale");
    shown.lock->get<Sprite>()->visible = false;
    shown.upgradeText->colour.a = shown.picture->colour.a = 255;
    card.get<Sprite>()->drawing = itemButton->get<Sprite>()->drawing;
    card.get<Button>()->interactable = true;
}

void BurgerItemShop::showOffer() {
    ItemShop::showOffer();
    auto* sale = saleOf(item);
    buyPanFrame->setActive(sale);
    offer->object().child("tag")->setActive(!sale);
    if (!sale) return;
    for (auto& row : {valueName, experience}) row->object().parent()->setActive(false);
    for (auto& shown : {offer, entry}) fit(*shown->picture, sale->itemImage, shown->room);
    UpgradeStat cost = costOf(*sale);
    payment->offer(&cost, true, false);
    for (auto& button : {payment->forCoins, payment->forGems})
        button->object().child("caption")->get<Text>()->words = LocalizationManager::localize("burger/Buy");
}

void BurgerItemShop::buy(UpgradeMethod method) {
    auto* sale = saleOf(item);
    if (!sale) return ItemShop::buy(method);
    // Checked before paying: with 5 gems and a gemPrice of 8 a panel opens and nothing is bought.
    if (auto& hud = GUIManager::the(); method == UpgradeMethod::Gem && OtherData::gems() < sale->gemPrice)
        return hud.changePanel(hud.areyouSureGems);
    if (!PaymentPanel::pay(costOf(*sale), method)) return;
    // Only reached once the payment has gone through. The sale pointer leads into extra, so it
    // outlives the unlocking.
    item->unlock() = true;
    ++StallTable::here().save().unlockItem;
    SoundHandler::playSound(Sound::upgrade);
    celebrate(*sparking);
    changeList(openTab);
}

void BuyableEquipmentInfo::describe(Type<BuyableEquipmentInfo>& type) {
    type.field("item", &BuyableEquipmentInfo::item)
        .field("after", &BuyableEquipmentInfo::after)
        .field("coinPrice", &BuyableEquipmentInfo::coinPrice)
        .field("gemPrice", &BuyableEquipmentInfo::gemPrice)
        .field("itemImage", &BuyableEquipmentInfo::itemImage);
}

void BurgerItemShop::describe(Type<BurgerItemShop>& type) {
    type.base<ItemShop>()
        .field("extra", &BurgerItemShop::extra)
        .field("buyPanFrame", &BurgerItemShop::buyPanFrame)
        .method("CloseBuyFryingPanInfo", &BurgerItemShop::closeBuyFryingPanInfo);
}
}  // namespace burger
