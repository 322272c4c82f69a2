#pragma once

#include <algorithm>
#include <string_view>

// The one of that name in a list; nullptr: there is none.
template <class List>
auto* findNamed(List& list, std::string_view name) {
    auto found = std::ranges::find_if(list, [&](auto& one) { return one.name == name; });
    return found == list.end() ? nullptr : &*found;
}
