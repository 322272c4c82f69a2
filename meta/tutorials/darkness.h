#pragma once

#include "engine/scene/object.h"

// Covers the screen but for a hole around one thing. Its object's parts are sprites: "above", "below", "left", "right",
// "hole" with its round corners, and the bright "ring" on its edge.
class Darkness : public Component {
public:
    // nullptr: no hole; touchable: the finger reaches the thing through it. Gives the hole's place, y up.
    Rect spare(Object* thing, bool touchable);
    void lateUpdate() override;  // the thing may move
    static void describe(Type<Darkness>&) {}

private:
    Rect hole() const;
    Ref<Object> thing;
};
