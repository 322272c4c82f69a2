#pragma once

// Makes the components of the HUD known to scene files.
void addHudTypes();
