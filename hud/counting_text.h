#pragma once

#include "engine/draw/text.h"

// Counts from one number to the other in half a second, and forgets what it counted before.
void countText(Text& text, double from, double to);
