#pragma once

#include "engine/scene/component.h"

// Offers the wheel once a day of the server's clock, on the map: without a server there is none.
// Days count from 1 to 7 and start over; a skipped one doesn't matter.
class DailyLoginRewardManager : public Component {
public:
    Ref<Object> spinningWheelPanel;
    Ref<Object> button;  // back to the wheel; there while it can be turned

    static int dayLoggedIn();
    static bool canSpin();
    static void claimedDaily();

    void created() override;
    void started() override { start(checkForDailyLoginReward()); }
    static void describe(Type<DailyLoginRewardManager>& type);

private:
    Routine checkForDailyLoginReward();
    void countDay();

    bool wasOffered = false;  // at this visit of the map
};
