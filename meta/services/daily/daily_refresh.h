#pragma once

#include "engine/core/event.h"
#include "engine/draw/sprite.h"

// Notices on the map that a new day has begun on the player's calendar: at each visit, and whenever a countdown has run
// out. The countdown only paces the checks; the date alone decides.
class DailyRefresh : public Component {
public:
    static inline Event<> newDayEvent;

    int hours = 1, minutes = 0, seconds = 0;  // of the countdown
    Ref<Sprite> progress;                     // a bar that empties with it; may be missing

    void checkTime();

    void created() override;
    void update() override;
    static void describe(Type<DailyRefresh>& type);

private:
    void configTimerSettings();
    double length() const { return std::max(1, hours * 3600 + minutes * 60 + seconds); }

    double secondsLeft = 0;
};
