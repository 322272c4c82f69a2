#pragma once

#include "engine/draw/text.h"

#include <sstream>

// Texts are UTF-8; widths and places count letters, not bytes.

std::string toUtf8(std::u32string_view letters);
std::string reverseString(std::string_view text);

// How many letters from that place on make a line of at most `max`: whole words, unless the first one is too long.
std::size_t breakLine(std::u32string_view text, std::size_t place, std::size_t max);
// In lines of at most that many letters, each ended by a line break. A width below 1 changes nothing.
std::string wrapWord(std::string_view text, int width);

// In pixels of the reference screen, as that Text would show the words on one line.
float measureTextWidth(const Text& style, const std::string& words);
// In lines of at most that many pixels. What needs more lines is cut off, and "..." may say so.
std::string wrapText(const Text& style, std::string_view text, float maxLineWidth, std::size_t maxLines, bool ellipsis);

template <class List>
std::string implode(const List& items, std::string_view delimiter) {
    std::ostringstream joined;
    std::string_view between;
    for (const auto& item : items) joined << std::exchange(between, delimiter) << item;
    return joined.str();
}
