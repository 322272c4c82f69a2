#pragma once

#include "engine/scene/object.h"

// Covers the screen but for a hole around one thing. Its object's parts are sprites: "above", "below", "left", "right",
// "hole" with its round corners, and the bright "ring" on its edge.
class Darkness : public Component {
public:
    void spare(Object* thing);  // nullptr: no hole
    void lateUpdate() override;  // the thing may move
    static void describe(Type<Darkness>&) {}

private:
    Ref<Object> thing;
};
