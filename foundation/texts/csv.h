#pragma once

#include <string>
#include <string_view>
#include <vector>

using CsvRow = std::vector<std::string>;

// Cells between commas. One that begins with a quote may hold commas, line breaks and "" for a quote.
// Empty lines are left out.
std::vector<CsvRow> parseCsv(std::string_view text);
