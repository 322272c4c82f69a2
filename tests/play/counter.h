/*
 * Opens a scene, switches its Level object off and lets a test tap and drag by name, then read
 * what a thing holds, its state and its worth.
 */
#pragma once

#include "devtools/play.h"
#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "hud/gui_manager.h"
#include "meta/boosts/running_boosts.h"
#include "stall/engine/counter/draggable.h"
#include "stall/engine/counter/pantry.h"

#include <gtest/gtest.h>

// A stall without a level: nobody comes, everything is unlocked.
struct Counter : testing::Test {
    explicit Counter(const std::string& scene) : play(scene, Level{30}) {
        find("Level")->setActive(false);
        // A loss arrives as a negative amount, so subtracting it counts up: -3 makes lost 3.
        GUIManager::updatingPlayerInGameMoney.add([this](float coins, bool) { lost -= coins; });
    }
    Play play;
    float lost = 0;  // coins, in the bin

    void drop(const std::string& thing, const std::string& on) { play.drag(thing, on).wait(0.5f); }

    static std::string drawing(const std::string& name) { return find(name)->get<Sprite>()->drawing; }
    static Readiness state(const std::string& name) { return find(name)->get<CounterPart>()->readiness(); }
    static Foods inside(const std::string& name) { return find(name)->get<CounterPart>()->inside(); }
    // A plate that is gone gives "no dish", which keeps it apart from an empty one that still
    // stands there.
    static Foods dish(const std::string& name) { return find(name) ? inside(name) : Foods{"no dish"}; }
    static float price(const std::string& row) { return StallTable::here().price(row); }
    static float worth(const std::string& name) { return Pantry::the().priceOf(inside(name)); }
};
