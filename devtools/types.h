#pragma once

// Makes every component of the game known to scene files.
void addAllTypes();
