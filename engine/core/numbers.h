#pragma once

#include <optional>
#include <string>
#include <string_view>

// Halves go to the even neighbour, in all rules of the game and whatever the processor's rounding mode.
long long roundHalfEven(double value);

// Numbers in files and texts: never in the device's language, no needless zeros ("6", "2.5").
std::string toText(double value);
std::optional<double> toNumber(std::string_view text);
