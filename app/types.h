#pragma once

// Makes all components of the game known to scene files.
void addAllTypes();
