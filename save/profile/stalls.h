#pragma once

#include "save/game_data.h"

#include <string_view>

// The number of a stall on the map.
enum class ShopName {
    Kitchen, Boutique, Breakfast, Snack, Grill, Noodles, Burger, Dimsum, Sarawak, Indian, LokLok, Bakery, Pizza,
    NewNasiLemak, Carnival
};

struct Stall {
    std::string_view name;                          // of its table and plans
    std::string_view play, levels, shop, interior;  // its scenes; empty: it has none
    bool GameData::*lock = nullptr;                 // nullptr: always open
};
const Stall& stallOf(ShopName);
const Stall* stallPlayedIn(std::string_view scene);  // nullptr: no level runs there

// In these a level runs: the HUD shows its coins and time, and an open panel pauses it. Not in "NewNasiLemakScene".
bool isPlayScene(std::string_view scene);
bool isInteriorScene(std::string_view scene);
