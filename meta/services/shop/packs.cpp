/*
 * Turns a product ID of the store into a pack and pays that pack into the wallet.
 */
#include "meta/services/shop/packs.h"

#include "engine/core/numbers.h"
#include "hud/gui_manager.h"
#include "meta/services/analytics_events.h"

void Pack::grant() const {
    if (kind == Kind::gems)
        GUIManager::the().purchaseGems(amount);
    else
        GUIManager::the().purchaseCoins(amount);
}

std::optional<Pack> packOf(const std::string& productId) {
    constexpr std::string_view application = "com.farrowdene.brindova.";
    if (!productId.starts_with(application)) return std::nullopt;
    std::string name = productId.substr(application.size());
    // An offer gives the same pack as the full price: "gems20sale" becomes "gems20", then the
    // number 20.
    if (name.ends_with("sale")) name.resize(name.size() - 4);
    bool isGems = name.starts_with("gems");
    if (!isGems && !name.starts_with("coins")) return std::nullopt;
    auto amount = toNumber(name.substr(isGems ? 4 : 5));
    auto& sizes = isGems ? gemPacks : coinPacks;
    // Only sizes in the table count, so an ID with another number gives no pack.
    if (!amount || std::ranges::find(sizes, *amount) == sizes.end()) return std::nullopt;
    return Pack{isGems ? Pack::Kind::gems : Pack::Kind::coins, static_cast<int>(*amount)};
}
