#pragma once

#include "tables/stalls.h"

// Plays so many levels of a stall, any of them, with slips of the finger, pauses, calls that come in, and without
// always waiting for the end. Tells how many problems it met: what is stuck, lost or doubled is reported.
int playClumsily(ShopName shop, int levels);
