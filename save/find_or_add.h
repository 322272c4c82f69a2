#pragma once

#include <algorithm>
#include <deque>

// The first record with this key, or a new one at the end that starts as told.
template <class Record, class Key, class Base>
Record& findOrAdd(std::deque<Record>& records, Key Base::*key, const Record& fresh) {
    auto found = std::ranges::find(records, fresh.*key, key);
    return found == records.end() ? records.emplace_back(fresh) : *found;
}
