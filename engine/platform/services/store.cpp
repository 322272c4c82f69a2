/*
 * Imitates a shop: buy and restore answer after a delay through Later, and purchases stay in a
 * JSON list on disk until the game confirms them. buy has remember write the purchase down before
 * deliver raises `purchased`, confirm strikes it off and writes again, and restore delivers what
 * is still on the list.
 */
#include "engine/platform/services/store.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <random>

using nlohmann::json;

// The field names are the keys in the file and a missing key throws, so after renaming one, older
// files are set aside.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Purchase, productId, transactionId)

static constexpr double timeToAnswer = 0.5, latePayment = 10;  // seconds

// Never the same twice, also after a restart: the game knows a purchase by it.
static std::string newTransactionId() {
    std::random_device dice;
    return "local-" + std::to_string(dice()) + std::to_string(dice());
}

LocalStore::LocalStore(Later& later, std::vector<Product> products, std::filesystem::path path)
    : later(later), products(std::move(products)), file(std::move(path)) {
    later.in(timeToAnswer, [this] { isListed = true; });
    auto text = files::read(file);
    if (!text) return;
    try {
        unconfirmed = json::parse(*text);
    } catch (const json::exception&) {
        report("The purchases under way can't be read; they are kept in " + files::setAside(file).string());
    }
}

const Product* LocalStore::find(const std::string& productId) const {
    auto found = std::ranges::find(products, productId, &Product::id);
    return isListed && hasNetwork && found != products.end() ? &*found : nullptr;
}

void LocalStore::buy(const std::string& productId, std::function<void(Outcome)> answer) {
    later.in(timeToAnswer, [=, this] {
        // Looked up only when the answer is due, so a change of outcome or hasNetwork during the
        // delay counts.
        Outcome result = find(productId) ? outcome : Outcome::Failed;
        if (result == Outcome::Bought) deliver(remember(productId));
        // It is on the list at once, so a restore within the 10 seconds delivers it early. If it
        // is confirmed by then, the late delivery does nothing.
        if (result == Outcome::WaitsForPayment)
            later.in(latePayment, [this, purchase = remember(productId)] { deliver(purchase); });
        answer(result);
    });
}

Purchase LocalStore::remember(const std::string& productId) {
    unconfirmed.push_back({productId, newTransactionId()});
    save();
    return unconfirmed.back();
}

void LocalStore::deliver(const Purchase& purchase) {
    if (std::ranges::count(unconfirmed, purchase.transactionId, &Purchase::transactionId)) purchased(purchase);
}

void LocalStore::confirm(const std::string& transactionId) {
    if (std::erase_if(unconfirmed, [&](const Purchase& one) { return one.transactionId == transactionId; })) save();
}

void LocalStore::restore(std::function<void(bool)> answer) {
    later.in(timeToAnswer, [this, answer = std::move(answer)] {
        // The loop runs over a copy, since a listener that confirms erases from the list.
        if (hasNetwork)
            for (auto& purchase : std::vector(unconfirmed)) deliver(purchase);
        answer(hasNetwork);
    });
}

void LocalStore::save() {
    if (files::write(file, json(unconfirmed).dump())) return;
    report("The purchase can't be remembered in " + file.string());
    // One retry at a time is enough, since each save writes the whole list.
    if (std::exchange(triesAgain, true)) return;
    later.in(1, [this] {  // a full disk may have room then
        triesAgain = false;
        save();
    });
}
