/*
 * Breaks, measures and reverses texts. Work is done on single letters, decoded from UTF-8 and
 * encoded again at the end, so that no letter is cut in two. wrapWord and wrapText share linesOf
 * and differ in the function that tells it how many letters fit; breakLine then moves the cut back
 * to the end of a word.
 */
#include "foundation/spare/helpers/words.h"

#include "engine/platform/font.h"

namespace {

using Letters = std::u32string_view;
constexpr Letters blanks = U" \t\r";

// Breaks at every line break, and wherever `fitting` says that the rest of a paragraph is too long.
std::vector<std::u32string> linesOf(Letters text, const std::function<std::size_t(Letters)>& fitting) {
    std::vector<std::u32string> lines;
    while (!text.empty()) {
        Letters paragraph = text.substr(0, text.find('\n'));
        // Takes the line break away too; the last paragraph may have none, hence the min.
        text.remove_prefix(std::min(paragraph.size() + 1, text.size()));
        // Runs at least once, so that an empty paragraph still gives an empty line.
        do {
            // Must be at least 1, or the paragraph would never get shorter.
            const std::size_t most = fitting(paragraph);
            const std::size_t length = paragraph.size() <= most ? paragraph.size() : breakLine(paragraph, 0, most);
            lines.emplace_back(paragraph.substr(0, length));
            // Blanks at the break belong to neither line. If nothing else follows, npos is cut to
            // the size and the paragraph ends.
            paragraph.remove_prefix(std::min(paragraph.find_first_not_of(blanks, length), paragraph.size()));
        } while (!paragraph.empty());
    }
    return lines;
}

}  // namespace

std::string toUtf8(Letters letters) {
    std::string text;
    for (char32_t letter : letters) {
        const int more = (letter >= 0x80) + (letter >= 0x800) + (letter >= 0x10000);  // bytes after the first
        constexpr unsigned marks[] = {0, 0xC0, 0xE0, 0xF0};
        // The first byte tells the length, the others carry six bits each: U+00E9 has one more
        // byte and becomes C3 A9.
        text += static_cast<char>(marks[more] | letter >> 6 * more);
        for (int i = more - 1; i >= 0; --i) text += static_cast<char>(0x80 | (letter >> 6 * i & 0x3F));
    }
    return text;
}

std::string reverseString(std::string_view text) {
    std::u32string letters = lettersOf(text);
    std::ranges::reverse(letters);
    return toUtf8(letters);
}

std::size_t breakLine(Letters text, std::size_t place, std::size_t max) {
    // One letter more than allowed, so that a blank right behind a fitting word is seen: "hello
    // world" with max 5 gives 5. With max 3 there is no blank, and the word is cut after 3.
    const Letters line = text.substr(place, max + 1);
    const std::size_t blank = line.find_last_of(blanks);
    // Goes back over a whole run of blanks. If only blanks come before the word, there is no
    // letter to end at and max is used.
    const std::size_t lastLetter = blank == line.npos ? line.npos : line.find_last_not_of(blanks, blank);
    return lastLetter == line.npos ? max : lastLetter + 1;
}

std::string wrapWord(std::string_view text, int width) {
    if (width < 1) return std::string(text);
    std::string wrapped;
    for (auto& line : linesOf(lettersOf(text), [width](Letters) { return width; })) wrapped += toUtf8(line) + '\n';
    return wrapped;
}

float measureTextWidth(const Text& style, const std::string& words) {
    // Only font and size are taken over, so nothing else set in the style has a say in the width.
    Text line;
    line.font = style.font;
    line.size = style.size;
    line.words = words;
    return line.extent().x;
}

std::string wrapText(const Text& style, std::string_view text, float maxLineWidth, std::size_t maxLines,
                     bool ellipsis) {
    auto fits = [&](Letters line, const char* ending) {
        return measureTextWidth(style, toUtf8(line) + ending) <= maxLineWidth;
    };
    auto lines = linesOf(lettersOf(text), [&](Letters rest) {
        // Grows by one letter at a time and measures the whole beginning anew, up to the first
        // that is too wide.
        std::size_t count = 1;  // even if it is too wide, or no line would ever end
        while (count < rest.size() && fits(rest.substr(0, count + 1), "")) ++count;
        return count;
    });
    const bool isCut = lines.size() > maxLines;
    if (isCut) lines.resize(maxLines);
    if (isCut && ellipsis && !lines.empty()) {
        // Letters go until the dots fit behind the rest. If the dots alone are too wide, they
        // stand there by themselves.
        std::u32string& last = lines.back();
        while (!last.empty() && (last.back() == ' ' || !fits(last, "..."))) last.pop_back();
        last += U"...";
    }
    std::vector<std::string> texts;
    for (auto& line : lines) texts.push_back(toUtf8(line));
    return implode(texts, "\n");
}
