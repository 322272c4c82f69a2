/*
 * Shows the price of one store product, puts an offer beside the full price and starts the
 * purchase. While the button is enabled a routine redraws the price, since both the store's answer
 * and the offers change without telling it. The redraw and the purchase both ask sold() which
 * product counts, so the player buys what the button shows. The pack itself is granted by
 * PurchaseTransactionRecordManager; here only the sound and the flying coins follow.
 */
#include "meta/services/shop/iap_button.h"

#include "engine/core/numbers.h"
#include "engine/platform/services/services.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/flying_coins.h"
#include "meta/services/news/news_manager.h"
#include "meta/services/shop/packs.h"

void IAPButton::created() { buyButton->onClick.add(this, &IAPButton::buy); }
void IAPButton::enabled() { start(watchPrice()); }

// The store may answer later, and offers begin and end.
Routine IAPButton::watchPrice() {
    for (;;) {
        showPrice();
        co_await realSeconds(0.5f);
    }
}

bool IAPButton::sellsGems() const {
    auto pack = packOf(product);
    return pack && pack->kind == Pack::Kind::gems;
}

// Falls back to the full-price product when an offer is on but the store has no "sale" twin of it.
const Product* IAPButton::sold() const {
    bool isCheaper = sellsGems() ? NewsManager::discountGem : NewsManager::discountCoin;
    auto* offer = isCheaper ? services().store.find(product + "sale") : nullptr;
    return offer ? offer : services().store.find(product);
}

void IAPButton::showPrice() {
    auto* now = sold();
    auto* full = services().store.find(product);
    buyButton->interactable = now && !isBuying;
    priceText->words = now ? now->priceText : "...";
    bool isCheaper = now && full && now->price < full->price;
    fullPrice->setActive(isCheaper);
    if (!isCheaper) return;
    fullPrice->child("words")->get<Text>()->words = full->priceText;
    // From 4.99 down to 2.99 is 2.00 / 4.99 * 100 = 40.08, shown as "-40%".
    auto saved = roundHalfEven((full->price - now->price) / full->price * 100);
    fullPrice->child("saved")->getBelow<Text>()->words = "-" + std::to_string(saved) + "%";
}

void IAPButton::buy() {
    auto* wanted = sold();
    if (!wanted || isBuying) return;
    isBuying = true;
    // Locks the button at once rather than at the next redraw.
    showPrice();
    services().store.buy(wanted->id, [self = Ref(this)](Store::Outcome outcome) {
        using enum Store::Outcome;
        // Told before the check of self, so the player hears of it even if the button is gone by
        // then.
        if (outcome == Failed || outcome == WaitsForPayment)
            MessageBox::the().show(
                LocalizationManager::localize(outcome == Failed ? "Message_PurchaseFailed" : "Message_PurchaseWaits"),
                MessageBoxButtons::Ok);
        if (!self) return;
        self->isBuying = false;
        self->showPrice();
        if (outcome != Bought) return;
        SoundHandler::playSound("purchase");
        bool isGems = self->sellsGems();
        flyCoins(self->object().worldPosition(), isGems ? "GemPoints" : "MoneyPoints", isGems ? "gem" : "coin");
    });
}

std::string IAPButton::problem() const {
    return product.empty() || packOf(product) ? "" : "nobody would get what \"" + product + "\" sells";
}

void IAPButton::describe(Type<IAPButton>& type) {
    type.field("product", &IAPButton::product, "its ID in the store")
        .field("buyButton", &IAPButton::buyButton)
        .field("priceText", &IAPButton::priceText)
        .field("fullPrice", &IAPButton::fullPrice, "struck out, while there is an offer")
        .check(&IAPButton::problem);
}
