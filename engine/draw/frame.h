#pragma once

#include "engine/core/matrix.h"
#include "engine/draw/layer.h"

#include <array>
#include <vector>

enum class Typeface { heading, text, bold };
inline const Names& namesOf(Typeface) {
    static const Names names{{"heading", 0}, {"text", 1}, {"bold", 2}};
    return names;
}

std::filesystem::path fontFile(Typeface typeface);

Rect common(Rect a, Rect b);  // without width or height if they don't touch
inline bool touch(Rect a, Rect b) { return a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h; }

// All that is seen at one moment, as a plain list. Components put their pictures into it in pixels of the reference
// screen around their object's place, y down as on the sheets. Stage paints it.
class Frame {
public:
    struct Piece {
        int page = none;      // of the atlas; none: just the colour
        char32_t letter = 0;  // instead of a picture
        Typeface typeface{};
        float size = 0, outline = 0;   // of the letter, in device pixels
        Rect source;                   // on the page
        Matrix area;                   // its upper left corner and its two sides, in device pixels; a letter's pen
        std::array<Vec2, 3> triangle;  // when only that part of it is shown: parts of its sides
        int cut = false;
        Colour colour;
        Rect clip;  // only what is in it is seen
        Rect seen;  // nothing of it lies outside
    };
    static constexpr int none = -1;

    void picture(int page, Rect source, Rect place, Colour colour);
    void triangle(int page, Rect source, Rect place, const std::array<Vec2, 3>& corners, Colour colour);
    void letter(char32_t letter, Typeface typeface, float size, Vec2 pen, Colour colour, float outline = 0);

    // These hold for the object that is being drawn and for all below it.
    void sort(Layer layer, int order);  // without a layer, the order is added to that of what it is part of
    void fade(float alpha);
    void clip(Rect area);
    void shift(Vec2 way);
    void fadeParts(float alpha);  // only what is below it, where words lose their edge: it would shine through them
    bool isFlat() const { return here.flat; }

    const Matrix& matrix() const { return here.matrix; }  // from those pixels to the screen's

private:
    friend class Stage;
    struct Group {
        Matrix outside, matrix;
        Layer layer = Layer::street;
        int order = 0;
        float alpha = 1, partsAlpha = 1;
        Rect clip;
        std::size_t first = 0;  // piece of its object
        bool flat = false;
    };

    void start(Vec2 screen, const Matrix& view);
    void walk(Object& object, Group group);
    void add(const Piece& piece, Rect place);
    Matrix area(Rect place) const;

    Vec2 screen;
    Group here;
    std::vector<Piece> pieces;
    std::vector<std::uint64_t> order;  // how to paint them: layer, order, and index in the lower half
};
