// atlas ART OUT: paints all drawings of the sheets in ART onto pages in OUT, with an index that the game reads.
// A folder of ART whose drawings are the same as last time keeps its pages.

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
template <class Use>
static void readTable(const fs::path& file, std::vector<Sketch>& sketches, Use use) {
    std::ifstream in(file);
    std::string line, pattern;
    for (int number = 1; std::getline(in, line); ++number) {
        std::istringstream words(line.substr(0, line.find('#')));
        if (!(words >> pattern)) continue;
        float across = 0, upDown = 0;
        if (words >> across && !(words >> upDown)) upDown = across;
        bool found = false;
        for (Sketch& sketch : sketches) {
            if (fnmatch(pattern.c_str(), sketch.name.c_str(), 0) != 0) continue;
            found = true;
            use(sketch, Vec2{across, upDown});
        }
        if (!found)
            throw std::runtime_error(file.string() + ":" + std::to_string(number) + ": no sheet of this folder has '" +
                                     pattern + "'");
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

static std::string readText(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

static void writeText(const std::string& text, const fs::path& file) {
    if (!(std::ofstream(file) << text << std::flush)) throw std::runtime_error(file.string() + ": can't be written");
}

static std::string indexOf(const Page& page, const std::string& folder) {
    std::ostringstream out;
    auto write = [&out](Vec2 v) { out << ' ' << v.x + 0.f << ' ' << v.y + 0.f; };  // no "-0"
    out << "page " << folder << '/' << page.name << ".png\n";
    for (std::size_t i = 0; i < page.pictures.size(); ++i) {
        const Picture& picture = *page.pictures[i];
        out << picture.name;
        write(page.corners[i]);
        write(Vec2(picture.pixels.width, picture.pixels.height));
        out << ' ' << picture.sharpness;
        write(picture.origin);
        write(picture.corner);
        for (Vec2 point : picture.outline) write(point);
        out << '\n';
    }
    return out.str();
}

// A remark for the index that changes with everything that the pages are made from, this program included.
static std::string fingerprint(const std::vector<Sketch>& sketches) {
    static const std::size_t program = std::hash<std::string>{}(readText("/proc/self/exe"));
    std::ostringstream all;
    all << program;
    for (const Sketch& sketch : sketches)
        all << sketch.sheet << sketch.svg << sketch.sharpness << ' ' << sketch.corner.x << ' ' << sketch.corner.y;
    return "# made from " + std::to_string(std::hash<std::string>{}(all.str())) + "\n";
}

// Gives the folder's lines of the index.
static std::string paintFolder(const std::vector<Sketch>& sketches, const fs::path& out) {
    std::string index = fingerprint(sketches);
    if (std::string old = readText(out / "index.txt"); old.starts_with(index)) return old;

    std::vector<Picture> pictures(sketches.size());
    withAllCores(sketches.size(), [&](std::size_t i) { pictures[i] = paint(sketches[i]); });

    // Desktops want the game's sign as a file of its own.
    if (auto icon = std::ranges::find(pictures, "app-icon", &Picture::name); icon != pictures.end()) {
        writePng(icon->pixels, out.parent_path() / "app-icon.png");
        pictures.erase(icon);
    }

    const std::vector<Page> pages = pack(pictures);
    fs::create_directories(out);
    for (const auto& old : fs::directory_iterator(out)) fs::remove(old);
    withAllCores(pages.size(), [&](std::size_t i) { writePng(paint(pages[i]), out / (pages[i].name + ".png")); });
    for (const Page& page : pages) index += indexOf(page, out.filename());
    writeText(index, out / "index.txt");  // last: a run that is cut off before this paints the folder again
    return index;
}

int main(int count, char** words) try {
    if (count != 3) throw std::runtime_error("usage: atlas ART OUT");
    const fs::path art = words[1], out = words[2];

    std::map<std::string, std::vector<Sketch>> folders;
    for (Sketch& sketch : readSheets(art)) folders[sketch.folder].push_back(std::move(sketch));

    fs::create_directories(out);
    std::string index =
        "# name, its rectangle on the page, how many times its size that is, origin, corners, outline\n";
    for (auto& [folder, sketches] : folders) {
        readTable(art / folder / "sharp.txt", sketches, [](Sketch& sketch, Vec2 times) { sketch.sharpness = times.x; });
        readTable(art / folder / "stretch.txt", sketches, [](Sketch& sketch, Vec2 corner) { sketch.corner = corner; });
        index += paintFolder(sketches, out / folder);
    }
    writeText(index, out / "index.txt");
} catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
}
