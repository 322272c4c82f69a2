#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>
#include "engine/platform/painter.h"

// The letters of a UTF-8 text. Broken bytes become U+FFFD.
std::u32string lettersOf(std::string_view utf8);

// Draws single letters and measures them; texts with lines and colours are made from these.
// Measures are for letters of size 1: multiply them by the size. The pen moves along the baseline.
class Font {
public:
    // A missing or broken file is logged; all its letters are then empty boxes, as are letters that a font lacks.
    Font(Painter& painter, const std::filesystem::path& file);
    ~Font();

    float advance(char32_t letter);
    float kerning(char32_t left, char32_t right);  // mostly negative

    // With an outline, this is the letter grown by so many device pixels: draw it first, the plain letter over it.
    void draw(char32_t letter, Vec2 pen, float size, Colour colour, float outline = 0);

    // The same for letters that turn with something.
    struct Glyph {
        Texture* texture;  // null for a space; good until the next letter is asked for
        Rect source;
        Rect place;  // device pixels from the pen
    };
    Glyph glyph(char32_t letter, float size, float outline = 0);

private:
    struct Shapes;
    struct Page;
    using Key = std::tuple<char32_t, int, int>;  // letter, size in pixels, outline in quarters of a pixel

    Glyph paint(Key key);
    Glyph place(const Picture& picture, Vec2 corner);

    Painter& painter;
    std::unique_ptr<Shapes> shapes;
    std::unordered_map<std::uint64_t, float> kernings;
    std::map<Key, Glyph> glyphs;
    std::vector<Page> pages;
};
