#pragma once

// Makes the components of Breakfast known to scene files.
void addBreakfastTypes();
