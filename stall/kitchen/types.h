#pragma once

// Makes the components of the Kitchen known to scene files.
void addKitchenTypes();
