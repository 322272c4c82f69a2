#pragma once

#include "engine/scene/object.h"

namespace nasilemak {
// The train that brings the guests is heard when the level begins.
class TrainWhistle : public Component {
public:
    void started() override;
    static void describe(Type<TrainWhistle>&) {}

private:
    void blow();
};
}  // namespace nasilemak
