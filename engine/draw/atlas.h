#pragma once

#include <deque>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/vec.h"

struct Picture;

// A drawing of the sheets in assets/art. All lengths are pixels of the 1920 x 1080 screen.
struct Drawing {
    std::string name;
    int page = 0;  // for Atlas::page
    Rect source;   // on the page, y down
    Vec2 size;
    Vec2 origin;                // the point that the game places, from the upper left corner, y down
    Vec2 corner;                // what stays at each side when it is stretched; 0: all of it is scaled that way
    std::vector<Vec2> outline;  // touch shape around the origin, y up
};

class Atlas {
public:
    struct Page {
        std::filesystem::path file;
        std::shared_ptr<const std::string> packed = nullptr;  // in place of the file: a picture as a server sent it
        bool pale = false;

        Picture load() const;  // on any thread
        bool operator==(const Page&) const = default;
    };

    // Reads index.txt in `folder`, where the build put it; throws one line with file and place if that can't be.
    explicit Atlas(const std::filesystem::path& folder);
    Atlas(Atlas&&) = default;
    static const Atlas& game();  // all that the game shows
    // A picture from a server: from now on a drawing of that name, placed by its middle. False: it can't be shown.
    static bool addToGame(const std::string& name, const std::string& bytes);

    // Every drawing also comes pale, as "NAME-locked": what the player can't have yet.
    const Drawing* find(std::string_view name) const;       // nullptr: no sheet has it
    const Drawing& get(std::string_view name) const;        // for an unknown one `missing`, which can't be overlooked
    std::string suggest(std::string_view wrongName) const;  // no drawing "ayam-rwa"; did you mean "ayam-raw"?

    const Page& page(int number) const { return pages[number]; }
    const std::deque<Drawing>& all() const { return drawings; }

private:
    const Drawing& addPale(const Drawing& bright, std::string_view name) const;

    std::deque<Drawing> drawings;  // sprites point to them
    // These three grow when a pale drawing is first asked for.
    mutable std::deque<Drawing> paleDrawings;
    mutable std::vector<Page> pages;
    mutable std::unordered_map<std::string_view, const Drawing*> byName;
};

std::string missingDrawing(const std::string& name);  // "" if the game has it, else what to say
