#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <vector>
#include "engine/core/vec.h"

struct Size {
    int w = 0, h = 0;

    bool operator==(const Size&) const = default;
};

// Pixels in memory. May be loaded and changed on any thread.
struct Picture {
    Size size;
    std::vector<std::uint8_t> rgba;  // rows from the top, alpha not multiplied in

    Picture() = default;
    explicit Picture(Size size) : size(size), rgba(std::size_t(size.w) * size.h * 4) {}

    // A missing or broken file is logged and gives a pink and black checker.
    static Picture load(const std::filesystem::path& png);
    static std::optional<Picture> read(const std::string& bytes);  // from outside: nothing if it is broken or huge
    bool save(const std::filesystem::path& png) const;

    Colour at(int x, int y) const;
};
