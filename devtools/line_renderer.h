#pragma once

#include "engine/draw/drawn.h"

// Four corners in the world, in order around it, filled with one opaque colour. For a Drawn's paint().
void paintQuad(Frame& frame, const std::array<Vec2, 4>& corners, Colour colour);
// A straight stroke between two places in the world; the widths are world units.
void paintStroke(Frame& frame, Vec2 from, Vec2 to, float fromWidth, float toWidth, Colour colour);

// An open line through places in the world, wherever its own object stands.
class LineRenderer : public Drawn {
public:
    std::vector<Vec2> points;
    float startWidth = 0.1f, endWidth = 0.1f;  // world units

    static void describe(Type<LineRenderer>& type);

protected:
    void paint(Frame& frame) override;
};
