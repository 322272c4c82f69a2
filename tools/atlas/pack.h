#pragma once

#include <vector>

#include "tools/atlas/picture.h"

constexpr int pageSide = 2048;

struct Page {
    std::string name;
    std::vector<const Picture*> pictures;
    std::vector<Vec2> corners;  // where each picture lies, upper left
    int width = 0, height = 0;
};

// Pictures of one sheet share pages; a background gets its own, so that it can be let go alone.
std::vector<Page> pack(const std::vector<Picture>& pictures);

Pixels paint(const Page& page);
