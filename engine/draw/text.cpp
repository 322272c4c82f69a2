/*
 * Splits marked-up words into letters, places them in lines within a box and hands them to the
 * frame. arrange() does the work for paint() and for the questions about lines and extent: it
 * reads the tags, measures the letters as one line at size 1, then tries smaller scales until the
 * lines fit. The results stay in mutable members and are used again until the words, font, size,
 * box or alignment change.
 */
#include "engine/draw/text.h"

#include "engine/platform/font.h"

namespace {

constexpr float lineHeight = 1.25f, capitals = 0.7f;  // of the size

// Measures without a screen.
Font& fontOf(Typeface typeface) {
    static Painter nowhere(Size{1, 1});
    static std::map<Typeface, Font> fonts;
    return fonts.try_emplace(typeface, nowhere, fontFile(typeface)).first->second;
}

}  // namespace

void Text::readWords() const {
    letters.clear();
    std::vector<Colour> colours;
    int bold = 0;
    // Returns false for an unknown tag, a colour that can't be read or a closing colour tag with
    // none open; these are then shown as they stand.
    auto readTag = [&](std::string_view tag) {
        Colour colour;
        if (tag == "b")
            ++bold;
        else if (tag == "/b")
            bold = std::max(bold - 1, 0);
        else if (tag == "/color" && !colours.empty())
            colours.pop_back();
        else if (tag.starts_with("color=") && values::parseText(tag.substr(6), colour))
            colours.push_back(colour);
        else
            return false;
        return true;
    };
    std::string_view rest = words;
    while (!rest.empty()) {
        auto end = rest[0] == '<' ? rest.find('>') : rest.npos;
        if (end != rest.npos && readTag(rest.substr(1, end - 1))) {
            rest.remove_prefix(end + 1);
            continue;
        }
        // Searching from the second letter keeps a '<' that opened no tag as text and makes sure
        // the loop moves on: "3 < 4" is read as "3 " and "< 4".
        std::string_view plain = rest.substr(0, rest.find('<', 1));
        for (char32_t letter : lettersOf(plain)) {
            if (letter == '\r') continue;
            Typeface face = bold && font == Typeface::text ? Typeface::bold : font;
            letters.push_back({letter, face, colours.empty() ? Colour{} : colours.back(), !colours.empty()});
        }
        rest.remove_prefix(plain.size());
    }
}

void Text::measure() const {
    float x = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        Letter& one = letters[i];
        Font& face = fontOf(one.font);
        if (i && letters[i - 1].font == one.font) x += face.kerning(letters[i - 1].letter, one.letter);
        one.start = x;
        if (one.letter != '\n') x += face.advance(one.letter);
        one.end = x;
    }
}

std::vector<Text::Line> Text::linesWithin(float width) const {
    std::vector<Line> lines;
    std::size_t first = 0, space = 0;
    for (std::size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].letter == '\n') {
            lines.push_back({first, i});
            first = i + 1;
        } else if (letters[i].letter == ' ') {
            space = i;
        } else if (space > first && letters[i].end - letters[first].start > width) {
            // Breaks at the last space, which belongs to neither line: if the d of "go to bed" is
            // too wide, the lines are 0 to 5 and 6 to 9, ends excluded. A word with no space
            // before it in its line stays whole.
            lines.push_back({first, space});
            first = space + 1;
        }
    }
    lines.push_back({first, letters.size()});
    return lines;
}

float Text::widthOf(Line line) const {
    // An empty line, as between two breaks, has no last letter to ask.
    return line.first < line.end ? letters[line.end - 1].end - letters[line.first].start : 0;
}

void Text::arrange() const {
    // Colours, outline and `shown` are not among these, since they move no letter.
    Asked wanted{words, font, size, box, across, down};
    if (asked == wanted) return;
    asked = std::move(wanted);
    readWords();
    measure();

    constexpr float endless = 1e9f;
    const Vec2 most = {box.x > 0 ? box.x : endless, box.y > 0 ? box.y : endless};
    std::vector<Line>& lines = brokenLines;
    auto fitsDownTo = [&](float least, bool mayBreak) {
        for (scale = 1; scale >= least; scale -= 0.02f) {
            // Widths are for size 1, so the box is divided instead: 440 pixels at size 44 hold 10,
            // and at scale 0.8 they hold 12.5.
            lines = linesWithin(mayBreak ? most.x / (size * scale) : endless);
            taken = {0, lines.size() * lineHeight * size * scale};
            for (Line line : lines) taken.x = std::max(taken.x, widthOf(line) * size * scale);
            if (taken.x <= most.x && taken.y <= most.y) return true;
        }
        return false;
    };
    // Headings try without new breaks first; if they don't fit that way, they start again at full
    // size with breaks.
    if (font != Typeface::heading || !fitsDownTo(0.8f, false)) fitsDownTo(0.2f, true);

    const float letterSize = size * scale;
    // Counted from the middle of the box, with `down` giving -1, 0 or 1: in a box 200 high, text
    // 100 high starts at -100, -50 or 0. Where the box has no height, the text hangs below the
    // place, is centred on it or stands above it.
    float y = (box.y - taken.y) / 2 * (static_cast<int>(down) - 1) - taken.y / 2;
    y += (lineHeight + capitals) / 2 * letterSize;  // to the first baseline; capitals stand in the middle of their line
    for (Line line : lines) {
        float width = widthOf(line) * letterSize;
        float x = (box.x - width) / 2 * (static_cast<int>(across) - 1) - width / 2;
        for (std::size_t i = line.first; i < line.end; ++i)
            letters[i].pen = {x + (letters[i].start - letters[line.first].start) * letterSize, y};
        y += lineHeight * letterSize;
    }
}

void Text::paint(Frame& frame) {
    arrange();
    // The whole text is arranged even if only some of it is painted, so that no letter moves while
    // the words are typed out.
    std::size_t count = shown < 0 ? letters.size() : std::min<std::size_t>(shown, letters.size());
    bool isFlat = outlineWidth > 0 && frame.isFlat();
    auto each = [&](float edge) {
        for (std::size_t i = 0; i < count; ++i) {
            const Letter& one = letters[i];
            if (one.letter == ' ' || one.letter == '\n') continue;
            Colour own = one.hasColour ? one.colour.faded(colour.a / 255.f) : colour;
            frame.letter(one.letter, one.font, size * scale, one.pen,
                         edge || isFlat ? outline.faded(colour.a / 255.f) : own, edge);
        }
    };
    // The outlines are handed over before the letters, so that none covers the letter beside it.
    if (outlineWidth > 0 && !isFlat) each(outlineWidth * scale);
    each(0);
}

int Text::letterCount() const {
    arrange();
    return static_cast<int>(letters.size());
}

std::vector<std::u32string> Text::lines() const {
    arrange();
    std::vector<std::u32string> all;
    if (letters.empty()) return all;
    for (Line line : brokenLines) {
        all.emplace_back();
        // Goes one past the line to take in the space or break; the last line has none.
        for (std::size_t i = line.first; i <= line.end && i < letters.size(); ++i) all.back() += letters[i].letter;
    }
    return all;
}

Vec2 Text::extent() const {
    arrange();
    return taken;
}

void Text::describe(Type<Text>& type) {
    type.base<Drawn>()
        .field("words", &Text::words, "may hold <b>bold</b> and <color=#E5432D>coloured</color> ones")
        .field("font", &Text::font, "heading for labels and numbers, text or bold for sentences")
        .field("size", &Text::size, "pixels of the reference screen")
        .field("outline", &Text::outline, "the colour around the letters")
        .field("outlineWidth", &Text::outlineWidth, "pixels; 0: none")
        .field("box", &Text::box, "what they must fit into; 0: as wide or high as they get")
        .field("across", &Text::across, "where lines start or end in the box")
        .field("down", &Text::down, "where the text stands in the box")
        .field("shown", &Text::shown, "letters that are typed out so far; -1: all");
}
