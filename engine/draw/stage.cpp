/*
 * Collects what the world shows as pieces, finds the tiles of the screen that differ from the last
 * picture and paints just those, from the back to the front. A call of show() goes through
 * collect(), changes() and paint(), which share the pieces in `now`, while `tiles` carries the
 * last picture over to the next call. Pages are read on other threads and become textures when
 * page() needs them. prepare() starts this ahead of time and drops pages no longer asked for;
 * loadNext() finishes one page a call.
 */
#include "engine/draw/stage.h"

#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/scene/world.h"

#include <algorithm>

Stage::Stage(Painter& painter) : painter(painter) {}
Stage::~Stage() = default;

// On whole pixels: sharp, no gaps between the parts of a panel, and nothing to paint for a smaller move.
static void settle(Frame::Piece& piece) {
    auto& [across, down, corner] = piece.area;
    if (std::abs(across.y) > 0.01f || std::abs(down.x) > 0.01f) return;
    auto whole = [](Vec2 place) { return Vec2{std::round(place.x), std::round(place.y)}; };
    // Taken before the corner is rounded, so that both ends round for themselves and neighbours
    // meet: from 10.4 with width 20.3 the end is 30.7, which gives 10 to 31, and a piece that
    // begins at 30.7 begins at 31 too.
    const Vec2 end = whole(corner + across + down);
    corner = whole(corner);
    if (piece.letter) return;
    across = {end.x - corner.x, 0};
    down = {0, end.y - corner.y};
}

bool Stage::show() {
    collect();
    // Call it once after a collect(): it also replaces the numbers it compares with, so a second
    // call would find no change.
    const auto parts = changes();
    if (!parts.empty())
        for (auto& piece : now.pieces) startLoading(piece.page);  // side by side, if several are new
    for (Rect part : parts) paint(part);
    if (!passing.empty()) letGoOfPassed();
    return !parts.empty();
}

std::vector<Frame::Piece> Stage::shown() const {
    std::vector<Frame::Piece> pieces;
    // The lower 32 bits of a place are the index of its piece; the upper ones weigh more in the
    // sort.
    for (std::uint64_t place : now.order) pieces.push_back(now.pieces[static_cast<std::uint32_t>(place)]);
    return pieces;
}

// Where the picture is not the same as the last one.
std::vector<Rect> Stage::changes() {
    constexpr int side = 32;
    const Rect screen{0, 0, now.screen.x, now.screen.y};
    const int columns = std::ceil(screen.w / side), rows = std::ceil(screen.h / side);
    auto numberOf = [](const auto& value, std::size_t size) {
        return std::hash<std::string_view>{}({reinterpret_cast<const char*>(&value), size});
    };
    // The numbers start from the background, so that another `behind` changes every tile. After
    // the swap `last` holds the previous picture and `tiles` the new one, with no pieces in it
    // yet.
    std::vector<std::size_t> last(std::size_t(columns) * rows, numberOf(behind, sizeof behind));
    last.swap(tiles);
    for (std::uint64_t place : now.order) {
        const Frame::Piece& piece = now.pieces[static_cast<std::uint32_t>(place)];
        // Just the bytes before `seen` go into the number, so a field that alters the look has to
        // stand before it.
        constexpr std::size_t look = offsetof(Frame::Piece, seen);
        static_assert(look == 27 * 4, "without gaps, whose bytes could be anything");
        const std::size_t number = numberOf(piece, look);
        const Rect seen = common(piece.seen, piece.clip);
        // A pixel more all around, for pieces are moved to whole ones.
        for (int y = std::max(0.f, seen.y - 1) / side; y < rows && y * side <= seen.y + seen.h; ++y)
            for (int x = std::max(0.f, seen.x - 1) / side; x < columns && x * side <= seen.x + seen.w; ++x) {
                std::size_t& tile = tiles[y * columns + x];
                // Multiplying after each piece makes the order count: two pieces that change
                // places give another number.
                tile = (tile ^ number) * 0x9E3779B97F4A7C15u;
            }
    }
    if (tiles == last) return {};
    if (last.size() != tiles.size() || !painter.keepsPicture()) return {screen};

    std::vector<Rect> parts;
    for (int y = 0; y < rows; ++y)
        for (int x = 0, start; x < columns; ++x) {
            for (start = x; x < columns && tiles[y * columns + x] != last[y * columns + x];) ++x;
            if (x == start) continue;
            const Rect row{float(start * side), float(y * side), float((x - start) * side), side};
            // Joins equal runs in rows that touch: tiles 3 to 5 changed in rows 2 and 3 give x 96,
            // y 64, w 96, and h grows from 32 to 64.
            auto above = std::ranges::find_if(
                parts, [&](Rect part) { return part.x == row.x && part.w == row.w && part.y + part.h == row.y; });
            if (above == parts.end())
                parts.push_back(row);
            else
                above->h += side;
        }
    return parts;
}

void Stage::paint(Rect part) {
    painter.pushClip(part);
    painter.fill(Matrix::of(part), behind);
    Rect clip = part;
    // This inner clip is exchanged below whenever a piece has another one, while the outer one
    // stays until the part is done.
    painter.pushClip(clip);
    for (std::uint64_t place : now.order) {
        const Frame::Piece& piece = now.pieces[static_cast<std::uint32_t>(place)];
        // The same pixel more as in changes(), since settle() moves the area but not `seen`.
        if (!touch({piece.seen.x - 1, piece.seen.y - 1, piece.seen.w + 2, piece.seen.h + 2}, part)) continue;
        if (piece.clip != clip) {
            painter.popClip();
            painter.pushClip(clip = piece.clip);
        }
        paint(piece);
    }
    painter.popClip();
    painter.popClip();
}

void Stage::collect() {
    Size size = painter.size();
    view::resize({float(size.w), float(size.h)});
    // Needs the size set above, and comes before the walk so that pieces are taken from where
    // canvases and anchors now stand.
    view::settle();
    now.start(view::screen(), {{view::unit(), 0}, {0, -view::unit()}, view::toScreen({})});
    Frame::Group all = now.here;
    for (auto& root : World::the().roots()) now.walk(*root, all);
    std::ranges::sort(now.order);
    std::ranges::for_each(now.pieces, settle);
}

void Stage::paint(const Frame::Piece& piece) {
    if (piece.letter) return paintLetter(piece);
    if (piece.page == Frame::none) return painter.fill(piece.area, piece.colour);
    painter.draw(page(piece.page), piece.source, piece.area, piece.colour,
                 piece.cut ? std::span<const Vec2>(piece.triangle) : wholeArea);
}

void Stage::paintLetter(const Frame::Piece& piece) {
    auto font = fonts.find(piece.typeface);
    if (font == fonts.end()) font = fonts.try_emplace(piece.typeface, painter, fontFile(piece.typeface)).first;
    const Matrix& pen = piece.area;
    // Upright and unscaled, the font draws the letter itself; otherwise its glyph is drawn as a
    // texture through the matrix.
    if (Vec2 off = pen.x - Vec2{1, 0}; off.length() < 0.001f && pen.y.y > 0)
        return font->second.draw(piece.letter, pen.origin, piece.size, piece.colour, piece.outline);
    auto [texture, source, place] = font->second.glyph(piece.letter, piece.size, piece.outline);
    if (texture)
        painter.draw(*texture, source, {pen.x * place.w, pen.y * place.h, pen({place.x, place.y})}, piece.colour);
}

Texture& Stage::page(int number) {
    startLoading(number);
    // Waits until the page is read, then makes the texture on the calling thread. If reading
    // throws, the entry has already left `loading`, so a later call begins anew.
    if (auto coming = loading.extract(number)) pages[number] = painter.texture(coming.mapped().get());
    return *pages[number];
}

// Whether it is switched on or not.
static void addPagesOf(const Object& object, std::set<int>& pages) {
    if (auto* sprite = object.get<Sprite>(); sprite && sprite->shown()) pages.insert(sprite->shown()->page);
    if (auto* particles = object.get<Particles>()) pages.insert(Atlas::game().get(particles->drawing).page);
    for (auto& part : object.children()) addPagesOf(*part, pages);
}

void Stage::prepare(const std::vector<std::string>& drawings) {
    std::set<int> wanted;
    for (auto& name : drawings) wanted.insert(Atlas::game().get(name).page);
    passing.clear();
    const auto earlier = std::exchange(roots, {});
    for (auto& root : World::the().roots()) {
        // Pages of roots that were here at the last call are passing, those of new roots are
        // wanted; a page named by both counts as wanted.
        const bool hasSurvived = std::ranges::count(earlier, root.get(), &Ref<Object>::get) > 0;
        addPagesOf(*root, hasSurvived ? passing : wanted);
        roots.push_back(root.get());
    }
    std::erase_if(passing, [&](int number) { return wanted.contains(number); });

    std::erase_if(pages, [&](auto& one) { return !wanted.contains(one.first) && !passing.contains(one.first); });
    letGoOfPassed();
    fonts.clear();  // with their letters, in every size that words went through while they popped up
    for (int number : wanted) startLoading(number);
}

// Does nothing for a page that is held or on its way, so it may be called for every piece.
void Stage::startLoading(int number) {
    if (number != Frame::none && !pages.contains(number) && !loading.contains(number))
        loading[number] = std::async(std::launch::async, &Atlas::Page::load, Atlas::game().page(number));
}

void Stage::letGoOfPassed() {
    std::erase_if(passing, [this](int number) {
        if (std::ranges::count(now.pieces, number, &Frame::Piece::page) > 0) return false;
        pages.erase(number);
        return true;
    });
}

bool Stage::loadNext() {
    if (!loading.empty()) page(loading.begin()->first);
    return !loading.empty();
}
