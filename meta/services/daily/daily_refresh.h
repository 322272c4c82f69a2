#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"

// Notices on the map that a new day has begun on the player's calendar.
class DailyRefresh : public Component {
public:
    static inline Event<> newDayEvent;

    void checkTime();

    void created() override;
    void started() override { start(watch()); }

private:
    Routine watch();
};
