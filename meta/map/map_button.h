#pragma once

#include "engine/core/event.h"
#include "engine/scene/object.h"

// Something on the map that can be tapped: its object's Shape. A finger that pulls the map along taps nothing.
class MapButton : public Component {
public:
    Event<> onTap;

    void enabled() override;
    void disabled() override;
    static void describe(Type<MapButton>&) {}

private:
    void follow();

    bool held = false;
    Vec2 start;  // of the finger
};
