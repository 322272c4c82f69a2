#pragma once

#include "tables/stall_table.h"

// Prepares a stall's play scene for the level that was chosen.

void unlockItems(const StallTable& table);  // gives the player what the level brings
// The order whose tutorial this level plays; nullptr: none.
const MenuOrder* armTutorial(const StallTable& table);
void hideWhatIsLocked(const StallTable& table);
void showUpgrades(const StallTable& table);
