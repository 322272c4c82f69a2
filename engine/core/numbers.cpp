/*
 * Rounds by floor and remainder, and turns numbers into text and back with charconv, which ignores
 * the locale.
 */
#include "engine/core/numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

long long roundHalfEven(double value) {
    constexpr double most = 9e18;  // a long long holds little more
    // Beyond the range of a long long the cast below would be undefined.
    value = std::isnan(value) ? 0 : std::clamp(value, -most, most);
    double whole = std::floor(value);
    double rest = value - whole;
    // 2.5 stays at 2, as 2 is even; -2.5 has the floor -3, which is odd, and goes up to -2.
    bool up = rest > 0.5 || (rest == 0.5 && std::fmod(whole, 2) != 0);
    return static_cast<long long>(whole) + up;
}

std::string toText(double value) {
    char buffer[400];
    float narrow = static_cast<float>(value);
    // A value that came from a float reads as the float was written: 2.1, not 2.0999999.
    auto end = narrow == value ? std::to_chars(buffer, buffer + sizeof buffer, narrow, std::chars_format::fixed)
                               : std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed);
    return {buffer, end.ptr};
}

std::optional<double> toNumber(std::string_view text) {
    // from_chars takes a minus but no plus.
    if (text.starts_with('+')) text.remove_prefix(1);
    double value = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // The whole text must be a number: "5x" gives nothing, and neither does "inf".
    if (error != std::errc{} || end != text.data() + text.size() || !std::isfinite(value)) return std::nullopt;
    return value;
}
