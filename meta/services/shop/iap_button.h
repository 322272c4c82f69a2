#pragma once

#include "engine/draw/text.h"
#include "engine/ui/button.h"

// Sells a pack for real money. While the news announce an offer for its kind and the store has the product with "sale"
// behind its ID, it sells that one, beside the full price.
class IAPButton : public Component {
public:
    std::string product;  // ID in the store
    Ref<Button> buyButton;
    Ref<Text> priceText;
    Ref<Object> fullPrice;  // struck out; its first text shows the price, "saved" what the offer takes off

    void created() override;
    void enabled() override;
    std::string problem() const;
    static void describe(Type<IAPButton>& type);

private:
    void buy();
    Routine watchPrice();
    void showPrice();
    bool sellsGems() const;
    const struct Product* sold() const;  // nullptr: the store has not answered

    bool isBuying = false;
};
