#pragma once

#include <nlohmann/json.hpp>

// A text from a server's answer, which may be anything; empty: it isn't there.
inline std::string textOf(const nlohmann::json& answer, const char* name) {
    auto found = answer.find(name);  // end() if the answer is no object
    return found != answer.end() && found->is_string() ? found->get<std::string>() : "";
}
