#pragma once

#include "engine/scene/object.h"

// Covers the screen but for a hole around one thing. Its object's parts are sprites: "above", "below", "left", "right",
// "hole" with its round corners, and the bright "ring" on its edge.
class Darkness : public Component {
public:
    void spare(const Object* thing);  // nullptr: no hole
    static void describe(Type<Darkness>&) {}
};
