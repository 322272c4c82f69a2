#pragma once

#include <string>

// Reports what is wrong with a stall's table: orders that can't be made yet, levels that can't be won, missing drawings
// and texts.
void checkStall(const std::string& stall);

// Reports a name that no sheet, or no language, has.
void needDrawing(const std::string& where, const std::string& name);
void needText(const std::string& where, const std::string& key);  // empty: it needs none
