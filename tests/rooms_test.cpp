// Keeps the house in order: a room includes only what lies below it, so that a lower room never waits for an upper one.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <sstream>

namespace {

// The place in this list is the height, so its order is the rule itself. "stall/engine" (6) has an
// entry of its own below "stall" (7), which stands for the other folders in stall/.
const std::vector<std::string> roomsFromBelow = {"engine", "foundation",   "save",  "tables", "hud",
                                                 "meta",   "stall/engine", "stall", "app",    "devtools"};

// The room of a file: "stall/engine", "stall/kitchen", "save"; and how high it lies, -1 for what is no room.
std::pair<std::string, int> roomOf(const std::string& file) {
    // Without a slash, find gives npos and the whole name is taken: "vector" becomes the room
    // "vector".
    std::string top = file.substr(0, file.find('/'));
    // The search starts behind "stall/", so "stall/kitchen/a.h" gives "stall/kitchen".
    std::string room = top == "stall" ? file.substr(0, file.find('/', top.size() + 1)) : top;
    // The longer name is tried first, or "stall/engine" would get the height of "stall".
    // "stall/kitchen" is not in the list and falls back to 7, but is returned under its full name,
    // by which two stalls of equal height are told apart.
    for (auto name : {room, top})
        if (auto found = std::ranges::find(roomsFromBelow, name); found != roomsFromBelow.end())
            return {room, found - roomsFromBelow.begin()};
    // Below every room, so that standard headers may be included from anywhere.
    return {room, -1};
}

std::vector<std::string> wrongIncludes(const std::string& file, std::istream&& text) {
    auto [room, height] = roomOf(file);
    std::vector<std::string> wrong;
    std::string line;
    for (int number = 1; std::getline(text, line); ++number) {
        // Takes both forms of include. In `#include "save/b.h"` the quotes lie at 9 and 18, which
        // leaves 18 - 9 - 1 = 8 characters for the name.
        auto open = line.find_first_of("\"<"), close = line.find_last_of("\">");
        if (!line.starts_with("#include") || open == line.npos) continue;
        std::string included = line.substr(open + 1, close - open - 1);
        std::string place = file + ":" + std::to_string(number) + ": ";
        auto [otherRoom, otherHeight] = roomOf(included);
        // Asked before the heights, since "SDL.h" is no room and its -1 would pass there.
        if (included.find("SDL") != included.npos && !file.starts_with("engine/platform/") &&
            !file.starts_with("devtools/commands/bench/sdl_alone"))
            wrong.push_back(place + "only engine/platform/ includes SDL");
        else if (otherHeight > height || (otherHeight == height && otherRoom != room))
            wrong.push_back(place + room + "/ may not include " + included + ", which does not lie below it");
    }
    return wrong;
}

}  // namespace

TEST(Rooms, IncludesPointDownOnly) {
    // The folders are relative, so the tests have to be started in the project's root; a folder
    // that is not found throws.
    for (auto folder : {"engine", "foundation", "save", "tables", "hud", "meta", "stall", "app", "devtools"}) {
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
            if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
            // ADD_FAILURE lets the loop go on, so one run lists all wrong includes.
            for (const auto& line : wrongIncludes(entry.path(), std::ifstream(entry.path()))) ADD_FAILURE() << line;
        }
    }
}

TEST(Rooms, WrongIncludesAreNamedWithTheirLine) {
    struct Case {
        std::string file, included;
        bool allowed;
    };
    for (const auto& [file, included, allowed] : std::vector<Case>{{"engine/core/a.cpp", "engine/ui/b.h", true},
                                                                   {"engine/core/a.cpp", "vector", true},
                                                                   {"engine/core/a.cpp", "save/b.h", false},
                                                                   {"stall/engine/a.h", "meta/map/b.h", true},
                                                                   {"stall/engine/a.h", "stall/kitchen/b.h", false},
                                                                   {"stall/kitchen/a.h", "stall/engine/b.h", true},
                                                                   {"stall/kitchen/a.h", "stall/kitchen/b.h", true},
                                                                   {"stall/kitchen/a.h", "stall/snack/b.h", false},
                                                                   {"engine/platform/a.cpp", "SDL.h", true},
                                                                   {"engine/draw/a.cpp", "SDL2/SDL.h", false}}) {
        auto wrong = wrongIncludes(file, std::istringstream("\n#include \"" + included + "\"\n"));
        EXPECT_EQ(wrong.empty(), allowed) << file << " includes " << included;
        if (!allowed) {
            EXPECT_TRUE(wrong.at(0).starts_with(file + ":2: ")) << wrong[0];
        }
    }
}
