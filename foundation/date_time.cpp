/*
 * Reads the clock and turns moments into Unix seconds and text, and back. DateTimeHelper works in
 * UTC, so its text means the same on every device, while TimeManager writes in the device's local
 * time. Both take the present from `now`, so a moment fixed with `setNow` reaches them alike.
 */
#include "foundation/date_time.h"

#include <cmath>
#include <cstdio>
#include <ctime>

namespace chrono = std::chrono;

static std::optional<DateTime> fixed;

DateTime DateTimeHelper::now() {
    return fixed ? *fixed : chrono::floor<chrono::milliseconds>(chrono::system_clock::now());
}
void DateTimeHelper::setNow(std::optional<DateTime> moment) { fixed = moment; }

// Floor, unlike a cast, also rounds down before 1970: half a second before it gives -1.
double DateTimeHelper::convertDateTimeToUnixTimestamp(DateTime moment) {
    return static_cast<double>(chrono::floor<chrono::seconds>(moment).time_since_epoch().count());
}

DateTime DateTimeHelper::convertUnixTimestampToDateTime(double time) {
    constexpr double furthest = 250'000'000'000;  // some 8,000 years: a damaged save may hold any number
    // The negated comparison also catches NaN, which becomes 0. The limit keeps the milliseconds
    // within what `llround` can return.
    if (!(std::abs(time) <= furthest)) time = time > 0 ? furthest : time < 0 ? -furthest : 0;
    return DateTime(chrono::milliseconds(std::llround(time * 1000)));
}

std::string DateTimeHelper::write(DateTime moment) {
    // Floored to the day, so the time of day isn't negative before 1970: one second earlier is
    // 12/31/1969 23:59:59.
    auto day = chrono::floor<chrono::days>(moment);
    chrono::year_month_day date{day};
    chrono::hh_mm_ss time{chrono::floor<chrono::seconds>(moment - day)};
    char text[40];
    std::snprintf(text, sizeof text, "%02u/%02u/%04d %02d:%02d:%02d", unsigned(date.month()), unsigned(date.day()),
                  int(date.year()), int(time.hours().count()), int(time.minutes().count()),
                  int(time.seconds().count()));
    return text;
}

std::optional<DateTime> DateTimeHelper::read(const std::string& text) {
    unsigned month = 0, day = 0, hour = 0, minute = 0, second = 0;
    int year = 0, end = 0;
    // A failed attempt may leave numbers behind, but a matching one overwrites all three. `%n`
    // isn't counted in the result; it stores in `end` where the date stops.
    if (std::sscanf(text.c_str(), "%4d-%2u-%2u%n", &year, &month, &day, &end) < 3 &&
        std::sscanf(text.c_str(), "%2u/%2u/%4d%n", &month, &day, &year, &end) < 3 &&
        std::sscanf(text.c_str(), "%4d/%2u/%2u%n", &year, &month, &day, &end) < 3)
        return std::nullopt;
    std::string time = text.substr(end);
    // Some servers add the Z of Greenwich and parts of a second, others leave out the seconds.
    if (time.ends_with('Z')) time.pop_back();
    // Cuts ".123" from "T14:07:42.123". A point without digits after it stays, and is refused
    // below.
    if (auto point = time.find_last_not_of("0123456789");
        point != time.npos && time[point] == '.' && time.back() != '.')
        time.resize(point);
    // `end` is set after the minutes and again after the seconds. It must reach the end of the
    // text, so "T14:07" passes but "T14:07:" doesn't.
    if (!time.empty() &&
        (std::sscanf(time.c_str(), "%*1[ T]%2u:%2u%n:%2u%n", &hour, &minute, &end, &second, &end) < 2 ||
         end != static_cast<int>(time.size())))
        return std::nullopt;
    chrono::year_month_day date{chrono::year(year), chrono::month(month), chrono::day(day)};
    // Refuses days such as February 30. Without a time, the result is midnight.
    if (!date.ok() || hour > 23 || minute > 59 || second > 59) return std::nullopt;
    return chrono::sys_days(date) + chrono::hours(hour) + chrono::minutes(minute) + chrono::seconds(second);
}

std::string DateTimeHelper::countdown(double time) {
    // Negative time shows as 00:00:00. 26 hours, or 93600 seconds, show as 02:00:00.
    auto whole = static_cast<long long>(std::clamp(time, 0., 1e12));
    char text[16];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", int(whole / 3600 % 24), int(whole / 60 % 60), int(whole % 60));
    return text;
}

std::string TimeManager::write(DateTime moment, const char* format) {
    std::time_t time = chrono::floor<chrono::seconds>(moment).time_since_epoch().count();
    std::tm local{};
    localtime_r(&time, &local);
    char text[64];
    // `strftime` returns 0 if the result doesn't fit, which gives an empty string.
    return {text, std::strftime(text, sizeof text, format, &local)};
}

std::string TimeManager::getDateInString() { return write(DateTimeHelper::now(), "%m/%d/%Y"); }
// The leading zero is lost, and the month leads: January 5, 2026 is 1052026. Compare these numbers
// for equality, not for order.
int TimeManager::getCurrentDateNow() { return std::stoi(write(DateTimeHelper::now(), "%m%d%Y")); }
std::string TimeManager::getCurrentTimeNow() { return write(DateTimeHelper::now(), "%H:%M:00"); }
