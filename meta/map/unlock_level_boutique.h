#pragma once

#include "engine/scene/component.h"

class StallTable;

// Opens the Boutique's level after the one that was chosen last.
// The game doesn't use it, for a result opens the next level in every stall. It is for a scene without results.
class UnlockLevelBoutique : public Component {
public:
    int levelAmount = 30;
    int currentLevel = 0;  // from 0

    void checkCurrentLevel(StallTable& boutique);
    void unlockNextLevel(StallTable& boutique);
    static void describe(Type<UnlockLevelBoutique>& type);
};
