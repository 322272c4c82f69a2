#pragma once

#include "engine/draw/frame.h"
#include "engine/scene/component.h"

// What can be seen of an object.
class Drawn : public Component {
public:
    Layer layer = Layer::inherited;  // that of what it is part of
    int order = 0;                   // within the layer, or added to that of what it is part of
    Colour colour;                   // its pictures are multiplied by this
    bool visible = true;             // only itself, not what is below it

    void draw(Frame& frame) final {
        frame.sort(layer, order);
        if (visible && colour.a) paint(frame);
    }
    static void describe(Type<Drawn>& type) {
        type.field("layer", &Drawn::layer, "what lies on a later one hides it; else that of what it is part of")
            .field("order", &Drawn::order, "within the layer, or added to that of what it is part of")
            .field("colour", &Drawn::colour, "its pictures are multiplied by this")
            .field("visible", &Drawn::visible, "only itself, not what is below it");
    }

protected:
    virtual void paint(Frame& frame) = 0;
};
