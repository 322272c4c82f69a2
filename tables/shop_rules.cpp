#include "tables/shop_rules.h"

void NewItem::describe(Type<NewItem>& type) {
    type.field("level", &NewItem::level).field("item", &NewItem::item).field("scale", &NewItem::scale);
}

void ShopRules::describe(Type<ShopRules>& type) {
    type.field("tabs", &ShopRules::tabs)
        .field("chosen", &ShopRules::chosen)
        .field("unsold", &ShopRules::unsold)
        .field("resetsBoughtPrices", &ShopRules::resetsBoughtPrices)
        .field("videos", &ShopRules::videos)
        .field("newItem", &ShopRules::newItem);
}
