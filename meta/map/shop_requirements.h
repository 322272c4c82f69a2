#pragma once

#include "tables/stalls.h"

// How far a player must have come for a stall: levels of the one before it to enter at all, all its stars for the lock.
class ShopRequirements {
public:
    static bool canPlay(ShopName shop);
    static bool hasStarsFor(ShopName shop);
    static bool takesOnlyGems(ShopName shop) { return shop == ShopName::Noodles; }  // whatever the stars
    static int gemPrice(ShopName shop);  // of the lock, for who lacks the stars

    // Opens one lock that the player has the stars for, and says so. To be called whenever stars may have been won.
    static bool checkUnlockRequirement();
};
