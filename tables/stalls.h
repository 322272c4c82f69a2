#pragma once

#include "save/save_data.h"
#include "tables/rows.h"

#include <span>
#include <string_view>

// The number of a stall on the map.
enum class ShopName {
    Kitchen,
    Boutique,
    Breakfast,
    Snack,
    Grill,
    Noodles,
    Burger,
    Dimsum,
    Sarawak,
    Indian,
    LokLok,
    Bakery,
    Pizza,
    NewNasiLemak,
    Carnival
};
const Names& namesOf(ShopName);

// All that the game around the stalls knows of one. A new one needs much more than its row: see docs/new-stall.md.
struct Stall {
    std::string name;  // of its table and plans, and the key of the name that players read
    std::string file;  // "snack": stalls/snack.xml and others of that name; also the drawings stall-snack, sign-snack
    StallSave save = nullptr;
    bool newer = false;                        // its progress is counted in open levels, not in won ones
    std::string play, levels, shop, interior;  // its scenes; empty: it has none

    bool GameData::*lock = nullptr;       // nullptr: always open
    ShopName before = ShopName::Kitchen;  // who has played that one may play here; all its stars open the lock
    int levelsBefore = 30;                // to be won there
    int gems = 0;                         // price of the lock for who lacks stars
    std::string refusal;                  // key of the text that says what is still to be done
    std::string opened;                   // key of the news that the stars have opened it; empty: only a tap on it does

    bool isLocked() const { return lock && SaveData::gameData().*lock; }
    bool hasOwnTable() const;  // all but the Carnival, which borrows another stall's
};
std::span<const Stall> allStalls();
const Stall& stallOf(ShopName);
const Stall& stallNamed(std::string_view name);     // throws for an unknown name
std::string missingStall(const std::string& name);  // "" if there is one, else what to say
const Stall* stallOwning(std::string_view scene);   // nullptr: none
const Stall& stallHere();                           // to which the running scene belongs; throws if to none
// Its "levels", "shop" or "interior"; any other name is a scene's own.
std::string sceneHere(const std::string& name);
const Stall* stallPlayedIn(std::string_view scene);  // nullptr: no level runs there

// In these a level runs: the HUD shows its coins and time, and an open panel pauses it.
bool isPlayScene(std::string_view scene);
