#include "engine/draw/atlas.h"

#include <fstream>
#include <stdexcept>

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/core/suggest.h"
#include "engine/platform/files.h"
#include "engine/platform/picture.h"

namespace {

struct Line {
    std::string_view rest;
    std::string place;

    [[noreturn]] void fail(const std::string& why) const { throw std::runtime_error(place + ": " + why); }
    std::string_view word() {
        std::string_view found = rest.substr(0, rest.find(' '));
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

Atlas::Atlas(std::filesystem::path from) : folder(std::move(from)) {
    const std::string file = (folder / "index.txt").string();
    std::ifstream in(file);
    if (!in) throw std::runtime_error(file + ": can't be read");

    std::string text;
    for (int number = 1; std::getline(in, text); ++number) {
        if (text.empty() || text[0] == '#') continue;
        Line line{text, file + ":" + std::to_string(number)};
        std::string_view name = line.word();
        if (name == "page") {
            pages.emplace_back(line.rest);
            continue;
        }
        if (pages.empty()) line.fail("'" + std::string(name) + "' is on no page");
        drawings.push_back(readDrawing(line, name, pageCount() - 1));
    }
    for (const Drawing& drawing : drawings) byName[drawing.name] = &drawing;
    if (!find("missing")) throw std::runtime_error(file + ": has no drawing 'missing'");
}

static Atlas& whole() {
    static Atlas atlas(ART_DIR);
    return atlas;
}
const Atlas& Atlas::game() { return whole(); }

bool Atlas::addToGame(const std::string& name, const std::string& bytes) {
    auto picture = Picture::read(bytes);
    Atlas& atlas = whole();
    std::string file = files::playerFolder() / "pictures" / (std::to_string(atlas.pages.size()) + ".png");
    if (!picture || atlas.find(name)) return picture.has_value();
    std::error_code failed;
    std::filesystem::create_directories(files::playerFolder() / "pictures", failed);
    if (!picture->save(file)) return false;
    Vec2 size{float(picture->size.w), float(picture->size.h)};
    atlas.drawings.push_back({name, atlas.pageCount(), {0, 0, size.x, size.y}, size, size / 2});
    atlas.pages.push_back(file);
    atlas.byName[atlas.drawings.back().name] = &atlas.drawings.back();
    return true;
}

const Drawing* Atlas::find(std::string_view name) const {
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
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
