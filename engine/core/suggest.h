#pragma once

#include <string>
#include <string_view>
#include <vector>

// `; did you mean "streamItem"?` when one of the known names is close, else nothing.
std::string didYouMean(std::string_view wrong, const std::vector<std::string_view>& known);
