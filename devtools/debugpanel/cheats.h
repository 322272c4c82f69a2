#pragma once

#include "tables/stalls.h"

namespace debugpanel {

// What the panel can do to the player's progress. Nothing is saved here; the next regular save keeps it.
// For a stall that has no cheats, they do nothing.

std::vector<const Stall*> stallsWithCheats();
void unlockAllLevels(const Stall& stall);
// A newer stall gets every step too, also of its dining room. A second time counts a classic stall's items again.
void unlockAllItems(const Stall& stall);
void unlockAllTutorials();  // of the classic stalls, apart from the Boutique
void deleteBoutiqueTutorialGameData();
void resetDimsum();  // and locks the Indian stall

// These take a whole number of 32 bits as text; for anything else they change nothing and answer false.
bool setCoins(std::string_view text);
bool setGems(std::string_view text);
bool setPlayerExp(std::string_view text);  // adds it

}  // namespace debugpanel
