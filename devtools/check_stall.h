#pragma once

#include <string>

// Reports what is wrong with a stall's table: orders that can't be made yet, levels that can't be won, missing drawings
// and texts.
void checkStall(const std::string& stall);
