#pragma once

// Makes all components that stalls share known to scene files.
void addStallTypes();
