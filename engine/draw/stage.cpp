#include "engine/draw/stage.h"

#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/scene/world.h"

#include <algorithm>

Stage::Stage(Painter& painter) : painter(painter) {}
Stage::~Stage() = default;

bool Stage::show() {
    collect();
    bool same = painted && behind == paintedBehind && now.screen == before.screen && now.order == before.order &&
                now.clips == before.clips && now.pieces == before.pieces;
    if (same) return false;

    painter.clear(behind);
    int clip = Frame::none;
    for (std::uint64_t place : now.order) {
        const Frame::Piece& piece = now.pieces[static_cast<std::uint32_t>(place)];
        if (piece.clip != clip) {
            if (clip != Frame::none) painter.popClip();
            if (piece.clip != Frame::none) painter.pushClip(now.clips[piece.clip]);
            clip = piece.clip;
        }
        paint(piece);
    }
    if (clip != Frame::none) painter.popClip();
    std::swap(now, before);
    painted = true;
    paintedBehind = behind;
    return true;
}

void Stage::collect() {
    Size size = painter.size();
    view::resize({float(size.w), float(size.h)});
    view::settle();
    now.start(view::screen(), {{view::unit(), 0}, {0, -view::unit()}, view::toScreen({})});
    Frame::Group all = now.here;
    for (auto& root : World::the().roots()) now.walk(*root, all);
    std::ranges::sort(now.order);
}

void Stage::paint(const Frame::Piece& piece) {
    if (piece.letter) return paintLetter(piece);
    if (piece.page == Frame::none) return painter.fill(piece.area, piece.colour);
    if (piece.cut) return painter.draw(page(piece.page), piece.source, piece.area, piece.colour, piece.triangle);
    paint(page(piece.page), piece.source, piece.area, piece.colour);
}

void Stage::paint(Texture& texture, Rect source, Matrix area, Colour colour) {
    auto& [across, down, corner] = area;
    if (std::abs(across.y) < 0.01f && std::abs(down.x) < 0.01f) {
        // On whole pixels: sharp, and no gaps between the parts of a panel.
        auto whole = [](Vec2 place) { return Vec2{std::round(place.x), std::round(place.y)}; };
        Vec2 start = whole(corner), end = whole(corner + across + down);
        area = {{end.x - start.x, 0}, {0, end.y - start.y}, start};
    }
    painter.draw(texture, source, area, colour);
}

void Stage::paintLetter(const Frame::Piece& piece) {
    auto font = fonts.find(piece.typeface);
    if (font == fonts.end()) font = fonts.try_emplace(piece.typeface, painter, fontFile(piece.typeface)).first;
    const Matrix& pen = piece.area;
    if (Vec2 off = pen.x - Vec2{1, 0}; off.length() < 0.001f && pen.y.y > 0)
        return font->second.draw(piece.letter, pen.origin, piece.size, piece.colour, piece.outline);
    auto [texture, source, place] = font->second.glyph(piece.letter, piece.size, piece.outline);
    if (texture) paint(*texture, source, {pen.x * place.w, pen.y * place.h, pen({place.x, place.y})}, piece.colour);
}

Texture& Stage::page(int number) {
    auto& texture = pages[number];
    if (!texture) {
        auto waiting = loading.find(number);
        Picture picture = waiting == loading.end() ? Picture::load(Atlas::game().pageFile(number)) : waiting->second.get();
        if (waiting != loading.end()) loading.erase(waiting);
        texture = painter.texture(picture);
    }
    return *texture;
}

void Stage::prepare(const std::vector<std::string>& drawings) {
    std::set<int> wanted;
    for (auto& name : drawings) wanted.insert(Atlas::game().get(name).page);
    auto see = [&](auto& self, const Object& object) -> void {
        if (auto* sprite = object.get<Sprite>(); sprite && sprite->shown()) wanted.insert(sprite->shown()->page);
        if (auto* particles = object.get<Particles>()) wanted.insert(Atlas::game().get(particles->drawing).page);
        for (auto& part : object.children()) self(self, *part);
    };
    for (auto& root : World::the().roots()) see(see, *root);

    std::erase_if(pages, [&](auto& one) { return !wanted.contains(one.first); });
    for (int number : wanted)
        if (!pages.contains(number) && !loading.contains(number))
            loading[number] = std::async(std::launch::async, Picture::load, Atlas::game().pageFile(number));
}

bool Stage::loadNext() {
    if (!loading.empty()) page(loading.begin()->first);
    return !loading.empty();
}
