#pragma once

// What this game's scenes don't use, but a new one may: known to scene files, and tested like all else.
void addSpareTypes();
