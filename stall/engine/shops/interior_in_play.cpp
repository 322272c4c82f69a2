/*
 * When play starts, finds the place of each bought item by name and gives the sprites there the
 * drawing of the item's present level.
 */
#include "stall/engine/shops/interior_in_play.h"

#include "tables/stall_table.h"

void InteriorInPlay::started() {
    for (auto& item : StallTable::here().upgradeInteriorItem) {
        auto its = std::ranges::find(place, item.name, &InteriorPlace::item);
        int level = item.level();
        // Level 1 is drawn from upgradeStat[0], so level 0 must not get past this line.
        if (its == place.end() || level < 1) continue;
        auto& step = item.upgradeStat[level - 1];
        for (auto& sprite : its->sprites) {
            sprite->drawing = step.sprite;
            sprite->visible = true;
        }
    }
}

void InteriorPlace::describe(Type<InteriorPlace>& type) {
    type.field("item", &InteriorPlace::item, "a thing of the dining room")
        .field("sprites", &InteriorPlace::sprites, "not visible until it is bought");
}

void InteriorInPlay::describe(Type<InteriorInPlay>& type) { type.field("place", &InteriorInPlay::place); }
