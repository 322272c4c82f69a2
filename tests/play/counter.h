#pragma once

#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "hud/gui_manager.h"
#include "stall/engine/counter/plate.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

// A stall without a level: nobody comes, everything is unlocked.
struct Counter : testing::Test {
    using OnDish = std::vector<std::string>;

    explicit Counter(const std::string& scene) : play(scene, Level{30}) {
        find("Level")->setActive(false);
        GUIManager::updatingPlayerInGameMoney.add([this](float coins, bool) { lost -= coins; });
    }
    Play play;
    float lost = 0;  // coins, in the bin

    static std::string drawing(const std::string& name) { return find(name)->get<Sprite>()->drawing; }
    static OnDish dish(const std::string& name) {
        auto* dish = find(name);
        return dish ? dish->get<Plate>()->listFood : OnDish{"no dish"};
    }
    static float price(const std::string& row) { return findNamed(StallTable::here().priceData, row)->price(); }
};
