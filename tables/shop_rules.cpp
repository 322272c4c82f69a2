#include "tables/shop_rules.h"

const Names& namesOf(Values) {
    static const Names names{{"stored", 0}, {"ofSteps", 1}};
    return names;
}

const Names& namesOf(Unlocking) {
    static const Names names{{"band", 0}, {"sum", 1}};
    return names;
}

const Names& namesOf(Payment) {
    static const Names names{{"twoButtons", 0}, {"choice", 1}};
    return names;
}

const Names& namesOf(Listing) {
    static const Names names{{"newestFirst", 0}, {"asInTable", 1}};
    return names;
}

void NewItem::describe(Type<NewItem>& type) {
    type.field("level", &NewItem::level)
        .field("item", &NewItem::item)
        .field("drawing", &NewItem::drawing)
        .field("scale", &NewItem::scale);
}

void ShopRules::describe(Type<ShopRules>& type) {
    type.field("values", &ShopRules::values)
        .field("unlocking", &ShopRules::unlocking)
        .field("boosts", &ShopRules::boosts)
        .field("newItem", &ShopRules::newItem)
        .field("newUntilStar", &ShopRules::newUntilStar)
        .field("payment", &ShopRules::payment)
        .field("listing", &ShopRules::listing)
        .field("tabs", &ShopRules::tabs)
        .field("chosen", &ShopRules::chosen)
        .field("unsold", &ShopRules::unsold)
        .field("resetsBoughtPrices", &ShopRules::resetsBoughtPrices)
        .field("priceResetKey", &ShopRules::priceResetKey)
        .field("videos", &ShopRules::videos)
        .field("patienceSteps", &ShopRules::patienceSteps)
        .field("timersIn", &ShopRules::timersIn)
        .field("timerPrefix", &ShopRules::timerPrefix);
}
