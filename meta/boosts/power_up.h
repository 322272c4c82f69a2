#pragma once

#include "engine/core/clock.h"
#include "save/game_data.h"

// A boost for one level. assets/player/power-ups.xml lists them in the order in which they are shown.
struct PowerUp {
    std::string ID;           // of its stock in the player's file: must never change
    std::string name;         // key of a text
    std::string description;  // key of a text; {0}: its seconds
    std::string sprite;       // drawing
    PowerUpType type = PowerUpType::None;
    bool infinite = false;  // works until the level is left or played again
    Seconds duration = 1;
    int price = 0;  // gems

    int& storeAmount() const;  // what the player has of it
    static void describe(Type<PowerUp>&);
};

struct PowerUpData {
    std::vector<PowerUp> powerUp;
    static const std::vector<PowerUp>& all();
    static void describe(Type<PowerUpData>&);
};
