/*
 * Answers what the cooking code asks about the running stall: foods by name, prices by row and the
 * shop level of an item. The controller created last is the one in use. created() has to run
 * before the(), which dereferences live; food() copes without it.
 */
#include "stall/engine/cooking/bin_controller.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "engine/scene/world.h"
#include "hud/gui_manager.h"
#include "tables/stall_table.h"

BinController& BinController::the() { return *live; }

void BinController::created() {
    live = this;
    foods = Foods::read(stall);
}

const Food& BinController::food(const std::string& name) {
    static const Food none;
    // A missing controller and an unknown name both end in one shared empty Food, so callers need
    // no null check.
    if (auto* found = live ? live->foods.find(name) : nullptr) return *found;
    report("this stall has no food \"" + name + "\"");
    return none;
}

int BinController::itemLevel(const std::string& name) const {
    auto* item = findNamed(StallTable::of(stall).upgradeItem, name);
    return item ? item->level() : 0;
}

float BinController::returnPrice(const std::string& row) const {
    auto* found = findNamed(StallTable::of(stall).priceData, row);
    return found ? found->price() : 0;
}

void BinController::charge(float coins) const { GUIManager::the().updatePlayerCurrentMoney(-coins, false); }

void BinController::describe(Type<BinController>& type) {
    type.field("stall", &BinController::stall, "whose foods and prices it has");
}
