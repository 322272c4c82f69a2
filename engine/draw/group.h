#pragma once

#include "engine/draw/frame.h"
#include "engine/scene/component.h"

// Makes its object, and all below it, as faint as this.
class Fade : public Component {
public:
    float alpha = 1;

    void draw(Frame& frame) override { frame.fade(alpha); }
    static void describe(Type<Fade>& type) { type.field("alpha", &Fade::alpha, "0: can't be seen, 1: as it is"); }
};

// Nothing below its object is seen outside this rectangle, whose middle is the object's place.
class Clip : public Component {
public:
    Vec2 size;

    void draw(Frame& frame) override { frame.clip({-size.x / 2, -size.y / 2, size.x, size.y}); }
    static void describe(Type<Clip>& type) { type.field("size", &Clip::size, "pixels of the reference screen"); }
};
