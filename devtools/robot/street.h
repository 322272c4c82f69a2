#pragma once

#include "engine/core/clock.h"

// A robot plays the whole game, from no save through every stall and the Carnival to the last achievement, and prints
// how it went. False: it got stuck, something was reported, or the tables don't keep what brokenDemands() asks of them.
// The game must not have run in this process.
bool playStreet(Seconds pace, bool wantsAllStars, int seed);
