#include "tools/atlas/pack.h"

#include <map>

namespace {

constexpr int rim = 1;  // what is at a picture's edge goes on for a pixel, so that scaling never mixes in a neighbour

// How far down each column of a page is taken.
class Skyline {
public:
    // The place where a box comes to lie highest, or nothing if the page is full.
    bool place(int width, int height, Vec2& corner) {
        int best = pageSide - height + 1, left = -1;
        for (int x = 0; x + width <= pageSide; ++x) {
            int top = 0;
            for (int i = x; i < x + width && top < best; ++i) top = std::max(top, taken[i]);
            if (top < best) best = top, left = x;
        }
        if (left < 0) return false;
        std::fill_n(taken.begin() + left, width, best + height);
        corner = Vec2(left, best);
        return true;
    }
    int depth() const { return *std::max_element(taken.begin(), taken.end()); }
    int width() const { return pageSide - (std::find_if(taken.rbegin(), taken.rend(), [](int t) { return t > 0; }) - taken.rbegin()); }

private:
    std::vector<int> taken = std::vector<int>(pageSide, 0);
};

void copyWithRim(const Pixels& from, Pixels& to, Vec2 corner) {
    for (int y = -rim; y < from.height + rim; ++y)
        for (int x = -rim; x < from.width + rim; ++x) to.at(corner.x + x, corner.y + y) = from.near(x, y);
}

std::vector<Page> packSet(const std::string& name, const std::vector<const Picture*>& pictures) {
    std::vector<Page> pages;
    std::vector<Skyline> skylines;
    for (const Picture* picture : pictures) {
        Vec2 corner;
        std::size_t page = 0;
        const int width = picture->pixels.width + 2 * rim, height = picture->pixels.height + 2 * rim;
        while (page < pages.size() && !skylines[page].place(width, height, corner)) ++page;
        if (page == pages.size()) {
            pages.push_back({page ? name + "-" + std::to_string(page + 1) : name});
            skylines.emplace_back().place(width, height, corner);
        }
        pages[page].pictures.push_back(picture);
        pages[page].corners.push_back(corner + Vec2(rim, rim));
    }
    for (std::size_t i = 0; i < pages.size(); ++i) {
        pages[i].pixels = Pixels(skylines[i].width(), skylines[i].depth());
        for (std::size_t p = 0; p < pages[i].pictures.size(); ++p)
            copyWithRim(pages[i].pictures[p]->pixels, pages[i].pixels, pages[i].corners[p]);
    }
    return pages;
}

}  // namespace

std::vector<Page> pack(const std::vector<Picture>& pictures) {
    std::map<std::string, std::vector<const Picture*>> sets;
    for (const Picture& picture : pictures)
        sets[picture.pixels.width > pageSide / 2 ? picture.name : picture.set].push_back(&picture);

    std::vector<Page> pages;
    for (auto& [name, set] : sets) {
        std::stable_sort(set.begin(), set.end(), [](auto* a, auto* b) { return a->pixels.height > b->pixels.height; });
        for (Page& page : packSet(name, set)) pages.push_back(std::move(page));
    }
    return pages;
}
