#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "engine/core/vec.h"

// One drawing of a sheet as an SVG document of its own, its origin in the middle of a square of 2 x reach pixels.
struct Sketch {
    static constexpr int reach = 2048;  // more costs time: layers within a drawing are as large as the document

    std::string name;
    std::string folder, sheet;  // "pizza", "guests": the drawings of one sheet are loaded together
    std::string svg;
    float sharpness = 1;  // painted that many times as large as it is
    Vec2 corner;          // what stays at each side when it is stretched
};

// Every group with an id, on all sheets of all folders in `art`; drawings may quote each other across sheets.
std::vector<Sketch> readSheets(const std::filesystem::path& art);
