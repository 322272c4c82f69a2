#pragma once

#include "engine/scene/object.h"

// Coins or gems that fly from a place in the world to a part of the HUD: "MoneyPoint" of a level, "MoneyPoints" of the
// wallet, "GemPoints".
void flyCoins(Vec2 from, const std::string& wallet, const std::string& drawing = "coin", int count = 6);
