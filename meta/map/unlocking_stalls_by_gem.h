#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "tables/stalls.h"

// The panel that opens a stall's lock for gems.
class UnlockingStallsByGem : public Component {
public:
    Ref<Sprite> picture;
    Ref<Text> title, words, numberOfGemTexts;

    void open(ShopName shop);
    void gemPurchase();
    static void describe(Type<UnlockingStallsByGem>& type);

private:
    ShopName shop = ShopName::Boutique;
};
