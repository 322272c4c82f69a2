#pragma once

#include <vector>

#include "engine/core/vec.h"
#include "tools/atlas/sheets.h"

struct Pixels {
    int width = 0, height = 0;
    std::vector<Colour> all;  // straight alpha, row by row

    Pixels() = default;
    Pixels(int w, int h) : width(w), height(h), all(static_cast<std::size_t>(w) * h, Colour{0, 0, 0, 0}) {}
    Colour& at(int x, int y) { return all[static_cast<std::size_t>(y) * width + x]; }
    const Colour& at(int x, int y) const { return all[static_cast<std::size_t>(y) * width + x]; }
    // Beyond the edge goes on what is at the edge.
    const Colour& near(int x, int y) const { return at(std::clamp(x, 0, width - 1), std::clamp(y, 0, height - 1)); }
};

// A painted drawing, cut to its edges.
struct Picture {
    std::string name, sheet;
    Pixels pixels;
    float sharpness = 1;        // pixels for one of the screen's; the lengths below are the screen's
    Vec2 corner;                // what stays at each side when it is stretched
    Vec2 origin;                // from the upper left corner, y down
    std::vector<Vec2> outline;  // around the origin, y up
};

Picture paint(const Sketch& sketch);
