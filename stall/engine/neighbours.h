#pragma once

#include "engine/scene/component.h"

// Wide screens show more than a stall's own 1920 pixels: its neighbours, who have the same the other way round.
class Neighbours : public Component {
public:
    void created() override;
    static void describe(Type<Neighbours>&) {}
};
