#pragma once

#include "engine/platform/services/store.h"
#include "engine/scene/component.h"
#include "save/game_data.h"

// Grants what was bought, once for each transaction, and keeps the proof: in the save, and for players who are signed
// in on the server too, from which they can restore it. The server's address is the setting "purchaseAddress".
class PurchaseTransactionRecordManager : public Component {
public:
    static inline Event<const Product&> purchaseCompletedEvent;
    static inline Event<bool> restoreFinishedEvent;  // false: not signed in, or no answer

    void restorePurchase();

    void created() override;
    static void describe(Type<PurchaseTransactionRecordManager>& type);

private:
    void onPurchaseCompleted(const Purchase& purchase);
    Routine record(Purchase purchase);
    Routine restore();

    int restoring = 0;        // routine
    bool askedStore = false;  // for what was paid before the game ended
};
