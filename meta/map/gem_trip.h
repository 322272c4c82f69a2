#pragma once

#include "meta/map/bus_movement.h"

// The panel that sends the bus on a trip for coins. Hours later it is back with a gem.
class GemTrip : public Component {
public:
    Ref<Object> atHome, away, back;  // what is seen before, during and after a trip
    Ref<Text> price, timeText;
    Ref<Object> gem;  // flies to the wallet
    Ref<BusMovement> bus;
    float tripCost = 2000;
    int gemGain = 1;

    static double secondsLeft();  // of the trip; 0 or less: the bus is back, or never left
    static bool gemWaits();       // to be collected

    void startGemTrip();
    void finishTrip();
    void enabled() override { update(); }
    void update() override;
    static void describe(Type<GemTrip>& type);
};
