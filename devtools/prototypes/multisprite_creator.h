#pragma once

#include "engine/scene/object.h"
#include "tables/food.h"

namespace prototypes {

// Puts a dish of the running scene's stall together, as an order would show it, to try the places of its foods.
// From the command line: ./run shot SCENE out.png --dish "nasilemak, sambal".
class MultispriteCreator : public Component {
public:
    Foods dish;

    Ref<Object> createdItem;  // a part of its own object

    void createItem();  // in place of the last one; builds nothing if the stall doesn't know a food
    void destroyCreatedItem();
    static void describe(Type<MultispriteCreator>& type);
};

}  // namespace prototypes
