// atlas ART OUT: paints all drawings of the sheets in ART onto pages in OUT, with an index that the game reads.

#include <fnmatch.h>
#include <png.h>

#include <algorithm>
#include <atomic>
#include <fstream>
#include <future>
#include <iostream>
#include <map>
#include <sstream>
#include <thread>

#include "tools/atlas/pack.h"

namespace fs = std::filesystem;

template <class Work>
static void withAllCores(std::size_t count, Work work) {
    std::atomic<std::size_t> next = 0;
    std::vector<std::future<void>> cores;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i)
        cores.push_back(std::async(std::launch::async, [&] {
            for (std::size_t one; (one = next++) < count;) work(one);
        }));
    for (auto& core : cores) core.get();
}

// Lines of words; '#' starts a remark. The first is a name, where * stands for anything, and must fit some drawing.
template <class Drawing, class Use>
static void readTable(const fs::path& file, std::vector<Drawing>& drawings, Use use) {
    std::ifstream in(file);
    std::string line, pattern;
    for (int number = 1; std::getline(in, line); ++number) {
        std::istringstream words(line.substr(0, line.find('#')));
        if (!(words >> pattern)) continue;
        float across = 0, upDown = 0;
        if (words >> across && !(words >> upDown)) upDown = across;
        bool found = false;
        for (Drawing& drawing : drawings) {
            if (fnmatch(pattern.c_str(), drawing.name.c_str(), 0) != 0) continue;
            found = true;
            use(drawing, Vec2{across, upDown});
        }
        if (!found)
            throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": no sheet has '" + pattern + "'");
    }
}

static void writePng(const Pixels& pixels, const fs::path& file) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = pixels.width;
    image.height = pixels.height;
    image.format = PNG_FORMAT_RGBA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    if (!png_image_write_to_file(&image, file.c_str(), false, pixels.all.data(), 0, nullptr))
        throw std::runtime_error(file.string() + ": " + image.message);
}

using Corners = std::map<std::string, Vec2>;

static void writeIndex(const std::vector<Page>& pages, const Corners& corners, const fs::path& file) {
    std::ofstream out(file);
    out << "# name, its rectangle on the page, how many times its size that is, origin, corners, outline\n";
    for (const Page& page : pages) {
        out << "page " << page.name << ".png\n";
        for (std::size_t i = 0; i < page.pictures.size(); ++i) {
            const Picture& p = *page.pictures[i];
            auto corner = corners.find(p.name);
            auto write = [&out](Vec2 v) { out << ' ' << v.x + 0.f << ' ' << v.y + 0.f; };  // no "-0"
            out << p.name;
            write(page.corners[i]);
            write(Vec2(p.pixels.width, p.pixels.height));
            out << ' ' << p.sharpness;
            write(p.origin);
            write(corner == corners.end() ? Vec2{} : corner->second);
            for (Vec2 point : p.outline) write(point);
            out << '\n';
        }
    }
    if (!out.flush()) throw std::runtime_error(file.string() + ": can't be written");
}

int main(int count, char** words) try {
    if (count != 3) throw std::runtime_error("usage: atlas ART OUT");
    const fs::path art = words[1], out = words[2];

    std::vector<Sketch> sketches = readSheets(art);
    readTable(art / "sharp.txt", sketches, [](Sketch& sketch, Vec2 times) { sketch.sharpness = times.x; });
    std::vector<Picture> pictures(sketches.size());
    withAllCores(sketches.size(), [&](std::size_t i) { pictures[i] = paint(sketches[i]); });

    Corners corners;
    readTable(art / "stretch.txt", pictures, [&](const Picture& p, Vec2 corner) { corners[p.name] = corner; });
    std::vector<Picture> pale;
    readTable(art / "locked.txt", pictures, [&](const Picture& p, Vec2) { pale.push_back(locked(p)); });
    std::move(pale.begin(), pale.end(), std::back_inserter(pictures));

    // Desktops want the game's sign as a file of its own.
    const auto icon = std::ranges::find(pictures, "app-icon", &Picture::name);
    if (icon == pictures.end()) throw std::runtime_error(art.string() + ": no sheet has 'app-icon'");
    const Pixels sign = icon->pixels;
    pictures.erase(icon);

    const std::vector<Page> pages = pack(pictures);

    fs::create_directories(out);
    for (const auto& old : fs::directory_iterator(out))
        if (old.path().extension() == ".png") fs::remove(old);
    withAllCores(pages.size(), [&](std::size_t i) { writePng(paint(pages[i]), out / (pages[i].name + ".png")); });
    writePng(sign, out / "app-icon.png");
    writeIndex(pages, corners, out / "index.txt");
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
