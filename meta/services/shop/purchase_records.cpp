#include "meta/services/shop/purchase_records.h"

#include "engine/core/log.h"
#include "engine/platform/services/services.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "meta/services/analytics_events.h"
#include "meta/services/audience_pixel.h"
#include "meta/services/json_text.h"
#include "meta/services/server/web_service.h"
#include "meta/services/shop/packs.h"
#include "save/save_data.h"

using nlohmann::json;

// What a server tells of purchases stays in the player's file for good.
static constexpr std::size_t longestId = 256, mostPurchases = 2000;

void PurchaseTransactionRecordManager::created() {
    services().store.purchased.add(this, &PurchaseTransactionRecordManager::onPurchaseCompleted);
    // The store is asked only after the first loading screen: by then the cloud's save has arrived.
    Loading::loadedEvent.add(this, [this](const std::string&) {
        if (!std::exchange(askedStore, true)) services().store.restore([](bool) {});
    });
}

// False: the save has it already, or can't keep it. The caller grants it in the same frame, and so in the same save.
static bool recordOnce(const Purchase& purchase) {
    if (purchase.productId.size() > longestId || purchase.transactionId.size() > longestId) {
        report("A purchase with an overlong ID is left out.");
        return false;
    }
    auto& save = SaveData::gameData();
    if (save.isTransactionRecordExist(purchase.transactionId)) return false;
    save.recordTransaction(purchase.productId, purchase.transactionId);
    return save.isTransactionRecordExist(purchase.transactionId);
}

void PurchaseTransactionRecordManager::onPurchaseCompleted(const Purchase& purchase) {
    inform("Purchase completed: " + purchase.productId + " " + purchase.transactionId);
    const bool isNew = recordOnce(purchase);
    if (auto pack = packOf(purchase.productId); pack && isNew) pack->grant();
    // The store delivers a purchase again until it is confirmed, so it is confirmed only once it is saved.
    if (SaveData::gameData().isTransactionRecordExist(purchase.transactionId) && SaveData::save())
        services().store.confirm(purchase.transactionId);
    if (!isNew) return;
    AudiencePixel::onIAPPurchase();
    start(record(purchase));
    if (auto* product = services().store.find(purchase.productId)) {
        SocialAnalytics::logPackagePurchases(*product, purchase.transactionId);
        purchaseCompletedEvent(*product);
    }
}

static WebRequest post(const std::string& page, const Purchase& purchase = {}) {
    Http::Form form{{"userId", services().signIn.userId()}};
    if (!purchase.productId.empty())
        form.insert(form.end(), {{"productId", purchase.productId}, {"transactionId", purchase.transactionId}});
    return purchaseService.post(page, form);
}

static bool hasServer() { return services().signIn.isSignedIn() && !purchaseService.isOff(); }

Routine PurchaseTransactionRecordManager::record(Purchase purchase) {
    if (!hasServer()) co_return;
    WebRequest request = post("/record_transaction.php", purchase);
    co_await request.answered();
    if (auto why = troubleOf(request.reply()); !why.empty()) report("The purchase is not on the server: " + why);
}

void PurchaseTransactionRecordManager::restorePurchase() {
    stop(restoring);
    restoring = start(restore());
}

static std::optional<std::vector<Purchase>> readPurchases(const HttpReply& reply) {
    json list = parseAnswer(reply.body);
    if (!troubleOf(reply).empty() || list.is_discarded() || list.size() > mostPurchases) {
        report("No purchases from the server: " + troubleOf(reply));
        return std::nullopt;
    }
    std::vector<Purchase> purchases;
    if (!list.is_array()) return purchases;  // the server says "null" for a player without purchases
    for (auto& record : list) purchases.push_back({textOf(record, "productId"), textOf(record, "transactionId")});
    return purchases;
}

Routine PurchaseTransactionRecordManager::restore() {
    bool answered = false;
    int granted = 0;
    if (hasServer()) {
        WebRequest request = post("/get_transaction_records.php");
        co_await request.answered();
        auto purchases = readPurchases(request.reply());
        answered = purchases.has_value();
        for (auto& one : purchases.value_or(std::vector<Purchase>{})) {
            // Else one reply after another could make the save too large to be written.
            if (SaveData::gameData().transactionRecords.size() >= mostPurchases) {
                report("Too many purchases from the server.");
                answered = false;
                break;
            }
            const auto pack = packOf(one.productId);
            if (!recordOnce(one) || !pack) continue;
            inform("Restore purchase: " + one.productId);
            pack->grant();
            ++granted;
            co_await nextFrame();  // each pack saves the game: a long list in one frame would freeze it
        }
    }
    if (granted) SaveData::save();
    const char* text = !answered ? "Message_RestoreFailed" : granted ? "Message_Restored" : "Message_NothingToRestore";
    MessageBox::the().show(LocalizationManager::localize(text), MessageBoxButtons::Ok);
    restoreFinishedEvent(answered);
}

void PurchaseTransactionRecordManager::describe(Type<PurchaseTransactionRecordManager>& type) {
    type.method("RestorePurchase", &PurchaseTransactionRecordManager::restorePurchase);
}
