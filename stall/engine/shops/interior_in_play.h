#pragma once

#include "engine/draw/sprite.h"

// Where a bought thing of the dining room is seen in the play scene.
struct InteriorPlace {
    std::string item;
    std::vector<Ref<Sprite>> sprites;  // not visible until it is bought
    Origin written;
    static void describe(Type<InteriorPlace>& type);
};

// Dresses a stall with what was bought for its dining room.
class InteriorInPlay : public Component {
public:
    std::vector<InteriorPlace> place;

    void started() override;
    static void describe(Type<InteriorInPlay>& type);
};
