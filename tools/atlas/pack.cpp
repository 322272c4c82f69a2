/*
 * Lays painted pictures out on pages of at most pageSide a side and later copies their pixels
 * there. pack sorts the pictures into sets, tallest first, and several page widths are tried for a
 * set; a Skyline per page finds the places. Pages hold pointers into the vector given to pack, so
 * that vector must stay alive and unmoved until paint has run on them.
 */
#include "tools/atlas/pack.h"

#include <map>
#include <optional>
#include <stdexcept>

namespace {

constexpr int rim = 1;  // what is at a picture's edge goes on for a pixel, so that scaling never mixes in a neighbour

// How far down each column of a page is taken.
class Skyline {
public:
    explicit Skyline(int side) : taken(side, 0) {}

    // The place where a box comes to lie highest, or nothing if the page is full.
    std::optional<Vec2> place(int width, int height) {
        // One more than the deepest top that still fits: a box 100 high starts with best at 1949,
        // so a top of 1948 passes and the box ends at 2048 exactly.
        int best = pageSide - height + 1, left = -1;
        for (int x = 0; x + width <= side(); ++x) {
            // Within a level stretch the place one column to the left lies no deeper, so trying
            // the first column is enough.
            if (x > 0 && taken[x] == taken[x - 1]) continue;
            int top = *std::max_element(taken.begin() + x, taken.begin() + x + width);
            if (top >= best) continue;
            best = top;
            left = x;
        }
        if (left < 0) return std::nullopt;
        std::fill_n(taken.begin() + left, width, best + height);
        return Vec2(left, best);
    }
    int side() const { return static_cast<int>(taken.size()); }
    int depth() const { return *std::max_element(taken.begin(), taken.end()); }

private:
    std::vector<int> taken;
};

void copyWithRim(const Pixels& from, Pixels& to, Vec2 corner) {
    for (int y = -rim; y < from.height + rim; ++y)
        for (int x = -rim; x < from.width + rim; ++x) to.at(corner.x + x, corner.y + y) = from.near(x, y);
}

std::vector<Page> packSet(const std::string& name, const std::vector<const Picture*>& pictures, int side) {
    std::vector<Page> pages;
    std::vector<Skyline> skylines;
    for (const Picture* picture : pictures) {
        const int width = picture->pixels.width + 2 * rim, height = picture->pixels.height + 2 * rim;
        // Without this the loop below would add fresh pages for ever, as such a box fits none of
        // them.
        if (width > side || height > pageSide)
            throw std::runtime_error("drawing '" + picture->name + "' is larger than a page");
        std::optional<Vec2> corner;
        for (std::size_t page = 0; !corner; ++page) {
            if (page == pages.size()) {
                pages.push_back({page ? name + "-" + std::to_string(page + 1) : name});
                skylines.emplace_back(side);
            }
            corner = skylines[page].place(width, height);
            if (!corner) continue;
            pages[page].pictures.push_back(picture);
            // The box includes the rim, but the corner kept is that of the picture itself: a box
            // at 0, 0 gives 1, 1.
            pages[page].corners.push_back(*corner + Vec2(rim, rim));
            pages[page].width = side;
            pages[page].height = skylines[page].depth();
        }
    }
    return pages;
}

// Of several widths the one that needs the fewest pages and wastes least.
std::vector<Page> packSet(const std::string& name, const std::vector<const Picture*>& pictures) {
    int widest = 0;
    for (const Picture* picture : pictures) widest = std::max(widest, picture->pixels.width + 2 * rim);

    std::vector<Page> best;
    for (int side = widest; side <= pageSide; side += 32) {
        std::vector<Page> pages = packSet(name, pictures, side);
        // All but the last page are nearly full.
        auto cost = [](const std::vector<Page>& p) { return std::pair(p.size(), p.back().width * p.back().height); };
        // Pairs compare the page count first, then the area of the last page; on a tie the
        // narrower width stays. back() needs a page, so the set must not be empty.
        if (best.empty() || cost(pages) < cost(best)) best = std::move(pages);
    }
    return best;
}

bool taller(const Picture* a, const Picture* b) { return a->pixels.height > b->pixels.height; }

}  // namespace

std::vector<Page> pack(const std::vector<Picture>& pictures) {
    std::map<std::string, std::vector<const Picture*>> sets;
    for (const Picture& picture : pictures)
        sets[picture.pixels.width > pageSide / 2 ? picture.name : picture.sheet].push_back(&picture);

    std::vector<Page> pages;
    for (auto& [name, set] : sets) {
        // Equal heights keep their order, so the same input gives the same pages.
        std::stable_sort(set.begin(), set.end(), taller);
        for (Page& page : packSet(name, set)) pages.push_back(std::move(page));
    }
    return pages;
}

Pixels paint(const Page& page) {
    Pixels pixels(page.width, page.height);
    for (std::size_t i = 0; i < page.pictures.size(); ++i)
        copyWithRim(page.pictures[i]->pixels, pixels, page.corners[i]);
    return pixels;
}
