/*
 * Holds one on/off flag for each boost of the running level as static state, so a reader needs no
 * object. set() finds a flag by the number of its type, and stopAll() calls it for every type from
 * 1 up.
 */
#pragma once

#include "save/game_data.h"

// Which boosts work in the running level. Only PowerUpManager switches them; cooking and guests read them.
struct RunningBoosts {
    static inline bool instaCookBoost = false, superBurnerBoost = false, doubleProfitBoost = false,
                       tripleProfitBoost = false, doubleCustomerTimeBoost = false, infiniteCustomerTimeBoost = false;

    // The table is indexed by the enum's number, so its order must follow PowerUpType.
    static void set(PowerUpType type, bool on) {
        static bool* const boosts[] = {nullptr,
                                       &instaCookBoost,
                                       &superBurnerBoost,
                                       &doubleProfitBoost,
                                       &tripleProfitBoost,
                                       &doubleCustomerTimeBoost,
                                       &infiniteCustomerTimeBoost};
        // Number 0 has nullptr here, so setting it changes nothing.
        if (bool* boost = boosts[static_cast<int>(type)]) *boost = on;
    }
    static void stopAll() {
        for (int type = 1; type <= static_cast<int>(PowerUpType::InfiniteCustomerTime); ++type)
            set(PowerUpType(type), false);
    }
};
