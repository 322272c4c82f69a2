#pragma once

#include "foundation/date_time.h"

#include <nlohmann/json.hpp>

// The events that our server hands out: those of assets/services/events/ take turns, from Monday to Monday.
namespace weeklyEvents {
std::size_t count();
// As it stands in the event list, with `folder` before the names of its files. Null: there are no events.
nlohmann::json at(DateTime moment, const std::string& folder);
std::optional<std::string> file(const std::string& name);  // a picture or plan; the name may be anything
}  // namespace weeklyEvents
