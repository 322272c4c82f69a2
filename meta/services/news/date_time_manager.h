#pragma once

#include "engine/core/event.h"
#include "foundation/date_time.h"

// The server's clock. It comes with the news, and goes on with this device's until the next ones.
class DateTimeManager {
public:
    static bool isParsed() { return ahead.has_value(); }  // false: no server has answered in this run
    static DateTime currentDateTime() { return DateTimeHelper::now() + ahead.value_or(std::chrono::milliseconds{}); }
    static void set(DateTime now) {
        ahead = now - DateTimeHelper::now();
        parsedEvent();
    }
    // The only moment in which it is sure to be right: the player may change this device's clock at any time.
    static inline Event<> parsedEvent;

private:
    static inline std::optional<std::chrono::milliseconds> ahead;  // of this device
};
