#pragma once

#include <algorithm>
#include <nlohmann/json.hpp>

// A server's answer as JSON. An overlong one counts as broken and is not parsed: it could take forty times its size.
inline nlohmann::json parseAnswer(const std::string& body) {
    constexpr std::size_t longest = 1 << 20;
    constexpr std::ptrdiff_t mostBrackets = 20'000;  // each may open a list of some seventy bytes
    const auto opens = [](char sign) { return sign == '[' || sign == '{'; };
    if (body.size() > longest || std::ranges::count_if(body, opens) > mostBrackets)
        return nlohmann::json::value_t::discarded;
    return nlohmann::json::parse(body, nullptr, false);
}

// A text from a server's answer, which may be anything; empty: it isn't there.
inline std::string textOf(const nlohmann::json& answer, const char* name) {
    auto found = answer.find(name);  // end() if the answer is no object
    return found != answer.end() && found->is_string() ? found->get<std::string>() : "";
}

// Fit to be stored and shown: one line of UTF-8, neither empty nor overlong.
inline bool isName(const std::string& text) {
    using nlohmann::json;
    constexpr std::size_t longest = 256;
    if (text.empty() || text.size() > longest) return false;
    auto written = [&](json::error_handler_t oddBytes) { return json(text).dump(-1, ' ', false, oddBytes); };
    return std::ranges::none_of(text, [](unsigned char letter) { return letter < ' '; }) &&
           written(json::error_handler_t::ignore) == written(json::error_handler_t::replace);
}
