/*
 * Reads index.txt into pages and drawings, and finds drawings by name. The constructor goes
 * through the file line by line and then fills byName, whose keys and pointers lead into the
 * deques, where growth at the end moves no element. Pictures from servers join the same atlas
 * later, and pale drawings are made inside find when they are first asked for. A page is only
 * named here; its pixels are read when Page::load is called.
 */
#include "engine/draw/atlas.h"

#include <fstream>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/suggest.h"
#include "engine/platform/files.h"
#include "engine/platform/foreign_picture.h"
#include "engine/platform/picture.h"

namespace {

struct Line {
    std::string_view rest;
    std::string place;

    [[noreturn]] void fail(const std::string& why) const { throw std::runtime_error(place + ": " + why); }
    std::string_view word() {
        // Without a space, find gives npos and substr takes the whole rest. Two spaces in a row
        // give an empty word.
        std::string_view found = rest.substr(0, rest.find(' '));
        // The space goes as well; the last word has none, hence the min.
        rest.remove_prefix(std::min(found.size() + 1, rest.size()));
        return found;
    }
    float number() {
        std::string_view text = word();
        auto value = toNumber(text);
        if (!value) fail(text.empty() ? "a number is missing" : "'" + std::string(text) + "' is no number");
        return static_cast<float>(*value);
    }
    Vec2 pair() {
        float x = number();
        return {x, number()};
    }
};

// After the name come place and size on the page, scale, origin, corner and outline. "10 20 200
// 100 2 50 25 0 0" is a source of 200 x 100 at 10, 20, shown as 100 x 50 with its origin in the
// middle. An odd count of outline numbers ends in fail.
Drawing readDrawing(Line& line, std::string_view name, int page) {
    Drawing drawing{std::string(name), page};
    Vec2 corner = line.pair();
    Vec2 pixels = line.pair();
    drawing.source = {corner.x, corner.y, pixels.x, pixels.y};
    drawing.size = pixels / line.number();
    drawing.origin = line.pair();
    drawing.corner = line.pair();
    while (!line.rest.empty()) drawing.outline.push_back(line.pair());
    return drawing;
}

}  // namespace

Atlas::Atlas(const std::filesystem::path& folder) {
    const std::string file = (folder / "index.txt").string();
    std::ifstream in(file);
    if (!in) throw std::runtime_error(file + ": can't be read");

    std::string text;
    for (int number = 1; std::getline(in, text); ++number) {
        // Skipped lines are counted too, so the number in an error is that of the line in the
        // file.
        if (text.empty() || text[0] == '#') continue;
        Line line{text, file + ":" + std::to_string(number)};
        std::string_view name = line.word();
        if (name == "page") {
            // The whole rest is the file name, so it may contain spaces. Drawings belong to this
            // page until the next page line.
            pages.push_back({folder / line.rest});
            continue;
        }
        if (pages.empty()) line.fail("'" + std::string(name) + "' is on no page");
        drawings.push_back(readDrawing(line, name, static_cast<int>(pages.size()) - 1));
    }
    // The keys are views of the drawings' own names, so a name must not change from here on. If a
    // name comes twice, the later drawing is found.
    for (const Drawing& drawing : drawings) byName[drawing.name] = &drawing;
    // get falls back on this drawing for unknown names, so the atlas must not exist without it.
    if (!find("missing")) throw std::runtime_error(file + ": has no drawing 'missing'");
}

static Atlas& whole() {
    static Atlas atlas(files::programFolder() / "art");
    return atlas;
}
const Atlas& Atlas::game() { return whole(); }

bool Atlas::addToGame(const std::string& name, const std::string& bytes) {
    // For all pictures from servers together, 24 MB: twenty small files could otherwise unpack to 320 MB.
    static std::size_t pixelsLeft = 6'000'000;
    const auto safe = safeToDecode(bytes, pixelsLeft);
    if (!safe) return false;
    auto picture = Picture::read(*safe);
    Atlas& atlas = whole();
    // A name that is already known keeps its drawing and takes nothing from pixelsLeft; the answer
    // is still true if the new picture could be read.
    if (!picture || atlas.find(name)) return picture.has_value();
    // Counted in pixels of four bytes: 500 x 400 takes 200,000 of the 6,000,000.
    pixelsLeft -= picture->size.w * picture->size.h;
    Vec2 size{float(picture->size.w), float(picture->size.h)};
    // pages.size() is the number that the page gets in the next statement, so these two belong
    // together.
    atlas.drawings.push_back({name, static_cast<int>(atlas.pages.size()), {0, 0, size.x, size.y}, size, size / 2});
    atlas.pages.push_back({.packed = std::make_shared<std::string>(*safe)});
    atlas.byName[atlas.drawings.back().name] = &atlas.drawings.back();
    return true;
}

const Drawing* Atlas::find(std::string_view name) const {
    if (auto found = byName.find(name); found != byName.end()) return found->second;
    constexpr std::string_view ending = "-locked";
    if (!name.ends_with(ending)) return nullptr;
    auto bright = byName.find(name.substr(0, name.size() - ending.size()));
    // Although find is const, this adds to the atlas; the next call with the same name ends at the
    // first lookup.
    return bright != byName.end() ? &addPale(*bright->second, name) : nullptr;
}

const Drawing& Atlas::addPale(const Drawing& bright, std::string_view name) const {
    Page wanted = pages[bright.page];
    wanted.pale = true;
    // Pages are equal if file, packed and pale are, so all pale drawings of one sheet share one
    // pale page.
    auto page = std::ranges::find(pages, wanted);
    // Added at the end, so the page numbers in existing drawings stay right.
    if (page == pages.end()) page = pages.insert(page, wanted);
    Drawing& pale = paleDrawings.emplace_back(bright);
    pale.name = name;
    pale.page = static_cast<int>(page - pages.begin());
    byName[pale.name] = &pale;
    return pale;
}

Picture Atlas::Page::load() const {
    Picture picture = packed ? Picture::read(*packed).value_or(Picture{}) : Picture::load(file);
    if (!pale) return picture;
    // As in the morning mist: light and nearly without colour, yet opaque. The weights are hundredths.
    for (std::size_t i = 0; i < picture.rgba.size(); i += 4) {
        // All three are read before any is written, since each result needs the old values. Black
        // becomes 147, 132, 107 and white 249, 234, 204, so the results fit into a byte. Alpha is
        // left as it was.
        const int r = picture.rgba[i], g = picture.rgba[i + 1], b = picture.rgba[i + 2];
        picture.rgba[i] = (26 * r + 10 * g + 4 * b + 58 * 255) / 100;
        picture.rgba[i + 1] = (10 * r + 26 * g + 4 * b + 52 * 255) / 100;
        picture.rgba[i + 2] = (8 * r + 10 * g + 20 * b + 42 * 255) / 100;
    }
    return picture;
}

const Drawing& Atlas::get(std::string_view name) const {
    if (const Drawing* drawing = find(name)) return *drawing;
    report(suggest(name));
    return *find("missing");
}

std::string Atlas::suggest(std::string_view wrongName) const {
    std::vector<std::string_view> names;
    for (const Drawing& drawing : drawings) names.push_back(drawing.name);
    return "no drawing \"" + std::string(wrongName) + "\"" + didYouMean(wrongName, names);
}

std::string missingDrawing(const std::string& name) {
    return Atlas::game().find(name) ? "" : Atlas::game().suggest(name);
}
