#pragma once

#include "engine/draw/text.h"

class GemTrip;

// The bus on the map. It comes soon after the player, unless it is on a trip; then a sign tells when it is back.
class BusMovement : public Component {
public:
    Ref<Object> bus;  // a part, since this one must stay on to wait for it
    Ref<Object> signBoard;
    Ref<Text> timeText;
    Ref<GemTrip> panel;  // opened by a tap on the bus

    void movingBus();
    void created() override;
    void started() override;
    void update() override;
    static void describe(Type<BusMovement>& type);

private:
    Routine returnLater();
    void drive(float from, float to, bool comes);

    bool isHere = false;
};
