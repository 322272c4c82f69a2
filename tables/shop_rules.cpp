/*
 * Names the choices that a stall has for its shop, level list and dining room, and ties ShopRules
 * and NewItem to their fields. The type of the argument alone selects a namesOf; its value isn't
 * read. StallTable works by the finished ShopRules: values decides in price, time and improve,
 * unlocking in makeItems and unlockedAt.
 */
#include "tables/shop_rules.h"

#include "engine/draw/atlas.h"
#include "tables/stalls.h"

const Names& namesOf(Values) {
    // These numbers must match the order in which Values lists its members, and so must those of
    // the tables below for their enums.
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
    type.noNegatives()
        .field("level", &NewItem::level, {.least = 1})
        .field("item", &NewItem::item)
        .field("drawing", &NewItem::drawing, {.missing = missingDrawing})
        .field("scale", &NewItem::scale);
}

void ShopRules::describe(Type<ShopRules>& type) {
    type.noNegatives()
        .field("values", &ShopRules::values)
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
        .field("timersIn", &ShopRules::timersIn, {.missing = missingStall})
        .field("timerPrefix", &ShopRules::timerPrefix);
}
