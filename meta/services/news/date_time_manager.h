#pragma once

#include "engine/core/event.h"
#include "foundation/date_time.h"

// The server's clock. Each news reply sets it; in between it runs with the device's clock.
class DateTimeManager {
public:
    static bool isParsed() { return ahead.has_value(); }  // false: no server has answered in this run
    static DateTime currentDateTime() { return DateTimeHelper::now() + ahead.value_or(std::chrono::milliseconds{}); }
    static void set(DateTime now) {
        ahead = now - DateTimeHelper::now();
        parsedEvent();
    }
    // A reply has set the clock. Only now is it sure to be right: the player may change the device's clock later.
    static inline Event<> parsedEvent;

private:
    static inline std::optional<std::chrono::milliseconds> ahead;  // the server's time minus the device's
};
