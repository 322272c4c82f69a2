#pragma once

// Makes all components of the engine known to scene files.
void addEngineTypes();
