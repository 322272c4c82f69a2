#pragma once

#include "engine/data/type.h"

// A level whose plate shows what it brings, until it is won.
struct NewItem {
    int level = 1;
    std::string item;
    float scale = 1;
    static void describe(Type<NewItem>&);
};

// What a stall's level list, item shop and interior do in their own way.
struct ShopRules {
    std::vector<std::string> tabs;    // of the item shop, by category; none: all items stand in one list
    std::vector<std::string> chosen;  // items that are chosen when their list opens
    std::vector<std::string> unsold;  // items that are never sold
    bool resetsBoughtPrices = false;  // the one-time reset of prices spares no dish, and the shop mends what was bought
    bool videos = false;              // a video shortens the wait for things of the dining room
    std::vector<NewItem> newItem;
    static void describe(Type<ShopRules>&);
};
