#include "foundation/date_time.h"

#include <cmath>
#include <ctime>

using namespace std::chrono;

static std::optional<DateTime> fixed;

DateTime DateTimeHelper::now() { return fixed ? *fixed : floor<milliseconds>(system_clock::now()); }
void DateTimeHelper::setNow(std::optional<DateTime> moment) { fixed = moment; }

double DateTimeHelper::convertDateTimeToUnixTimestamp(DateTime moment) {
    return static_cast<double>(floor<seconds>(moment).time_since_epoch().count());
}

DateTime DateTimeHelper::convertUnixTimestampToDateTime(double time) {
    constexpr double furthest = 250'000'000'000;  // some 8,000 years: a damaged save may hold any number
    if (!(std::abs(time) <= furthest)) time = time > 0 ? furthest : time < 0 ? -furthest : 0;
    return DateTime(milliseconds(std::llround(time * 1000)));
}

std::string TimeManager::write(DateTime moment, const char* format) {
    std::time_t time = floor<seconds>(moment).time_since_epoch().count();
    std::tm local{};
    localtime_r(&time, &local);
    char text[64];
    return {text, std::strftime(text, sizeof text, format, &local)};
}

std::string TimeManager::getDateInString() { return write(DateTimeHelper::now(), "%m/%d/%Y"); }
int TimeManager::getCurrentDateNow() { return std::stoi(write(DateTimeHelper::now(), "%m%d%Y")); }
std::string TimeManager::getCurrentTimeNow() { return write(DateTimeHelper::now(), "%H:%M:00"); }
