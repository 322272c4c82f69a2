#pragma once

#include "engine/draw/drawn.h"

enum class Across { left, middle, right };
inline const Names& namesOf(Across) {
    static const Names names{{"left", 0}, {"middle", 1}, {"right", 2}};
    return names;
}
enum class Down { top, middle, bottom };
inline const Names& namesOf(Down) {
    static const Names names{{"top", 0}, {"middle", 1}, {"bottom", 2}};
    return names;
}

// Words in a box around the object's place. Where they are too long, headings shrink to 80 % before they break into
// lines; sentences break first. Only then is all made as small as the box needs.
// <b>bold</b> and <color=#E5432D>coloured</color> words may stand in it.
class Text : public Drawn {
public:
    std::string words;
    Typeface font = Typeface::heading;
    float size = 44;  // pixels of the reference screen, as all here
    Colour outline{75, 42, 32};
    float outlineWidth = 0;
    Vec2 box;  // 0: as wide or high as the words get
    Across across = Across::middle;
    Down down = Down::middle;
    int shown = -1;  // letters that are typed out so far; -1: all

    Text() { colour = {75, 42, 32}; }

    int letterCount() const;
    std::vector<std::u32string> lines() const;  // as they are broken, each with the space or break that ends it
    Vec2 extent() const;                        // of all its words, broken and shrunk as they are
    static void describe(Type<Text>& type);

protected:
    void paint(Frame& frame) override;

private:
    struct Letter {
        char32_t letter;
        Typeface font;
        Colour colour;
        bool hasColour;            // of its own
        float start = 0, end = 0;  // along the text as one line, for size 1
        Vec2 pen;
    };
    struct Line {
        std::size_t first, end;
    };

    void arrange() const;
    void readWords() const;
    void measure() const;
    std::vector<Line> linesWithin(float width) const;  // for size 1
    float widthOf(Line line) const;

    // Arranged anew only when one of these has changed.
    struct Asked {
        std::string words;
        Typeface font;
        float size;
        Vec2 box;
        Across across;
        Down down;
        bool operator==(const Asked&) const = default;
    };
    mutable Asked asked{};
    mutable std::vector<Letter> letters;
    mutable std::vector<Line> brokenLines;
    mutable float scale = 1;  // to what it had to shrink
    mutable Vec2 taken;
};
