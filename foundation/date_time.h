#pragma once

#include <chrono>
#include <optional>
#include <string>

// A moment, the same all over the world. Saved ones are whole Unix seconds as a double.
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

class DateTimeHelper {
public:
    static DateTime now();
    static void setNow(std::optional<DateTime> moment);  // for tests; the clock stands still there until set again
    static double unixNow() { return convertDateTimeToUnixTimestamp(now()); }

    static double convertDateTimeToUnixTimestamp(DateTime moment);
    static DateTime convertUnixTimestampToDateTime(double seconds);

    // "12/31/2026 14:07:42", the same whatever the device's language and region.
    static std::string write(DateTime moment);
    // Reads that, "2026-12-31 14:07:42" and "2026-12-31T14:07Z"; the time may be missing.
    static std::optional<DateTime> read(const std::string& text);
    static std::string countdown(double seconds);  // "02:30:00"; whole days are left out
};

// The player's own calendar and clock, written alike on every device.
class TimeManager {
public:
    static std::string getDateInString();                           // "12/31/2026"
    static int getCurrentDateNow();                                 // 12312026
    static std::string getCurrentTimeNow();                         // "14:07:00": without its seconds
    static std::string write(DateTime moment, const char* format);  // as strftime does
};
