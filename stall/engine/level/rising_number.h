#pragma once

#include "engine/core/vec.h"

enum class Rising { price, tip, loss };

// Coins that were won or lost rise from that place of the world, and fade.
void showRising(Rising what, float coins, Vec2 place);
