/*
 * Turns the tree of objects into a flat list of pieces in device pixels, each with a number to
 * sort it by. After start has emptied the list, walk goes down the tree: it sets here for an
 * object, lets its components draw, and hands the state they leave to the children. What sort,
 * fade, clip and shift change in here holds for later pieces and for all below; fade and shift
 * also reach back to pieces the object has already added.
 */
#include "engine/draw/frame.h"

#include "engine/data/files.h"
#include "engine/scene/object.h"

std::filesystem::path fontFile(Typeface typeface) {
    // In the order of Typeface, whose value is the index.
    constexpr const char* files[] = {"Dosis-ExtraBold.otf", "Andika-Regular.ttf", "Andika-Bold.ttf"};
    return assets::folder() / "fonts" / files[static_cast<int>(typeface)];
}

static Rect around(const Matrix& area) {
    // The upright box around all four corners, as the area may be turned. It also has positive
    // sides if the area is mirrored.
    Vec2 least = area.origin, most = area.origin;
    for (Vec2 corner : {area({1, 0}), area({0, 1}), area({1, 1})}) {
        least = {std::min(least.x, corner.x), std::min(least.y, corner.y)};
        most = {std::max(most.x, corner.x), std::max(most.y, corner.y)};
    }
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}

Rect common(Rect a, Rect b) {
    const float left = std::max(a.x, b.x), top = std::max(a.y, b.y);
    return {left, top, std::max(std::min(a.x + a.w, b.x + b.w) - left, 0.f),
            std::max(std::min(a.y + a.h, b.y + b.h) - top, 0.f)};
}

Matrix Frame::area(Rect place) const {
    // Maps the unit square onto the place: 0, 0 to its upper left corner, 1, 1 to the lower right.
    return {here.matrix.x * place.w, here.matrix.y * place.h, here.matrix({place.x, place.y})};
}

void Frame::add(const Piece& piece, Rect place) {
    Matrix all = area(place);
    const Rect seen = around(all);
    if (!touch(seen, here.clip)) return;
    Piece& added = pieces.emplace_back(piece);
    // A letter brings its own area; its place only serves to find seen.
    if (!piece.letter) added.area = all;
    added.colour = piece.colour.faded(here.alpha);
    added.clip = here.clip;
    added.seen = seen;
    constexpr std::uint64_t middle = 1 << 23;  // orders may be negative
    // The layer has the top 8 bits, the order 24, the index 32, so equal orders keep the sequence
    // of adding. Order -1 becomes 8388607, just below the 8388608 of order 0. Orders below
    // -8388608 or above 8388607 would spill into the layer.
    order.push_back(std::uint64_t(here.layer) << 56 | (middle + here.order) << 32 | (pieces.size() - 1));
}

void Frame::picture(int page, Rect source, Rect place, Colour colour) {
    add({.page = page, .source = source, .colour = colour}, place);
}

void Frame::triangle(int page, Rect source, Rect place, const std::array<Vec2, 3>& corners, Colour colour) {
    add({.page = page, .source = source, .triangle = corners, .cut = true, .colour = colour}, place);
}

void Frame::letter(char32_t letter, Typeface typeface, float size, Vec2 pen, Colour colour, float outline) {
    // The scale moves from the matrix into size and outline, so the area keeps only turn and
    // uneven stretch. The box is roomy: size 40 with outline 4 gives 132 x 88, starting 44 left of
    // and above the pen.
    float scale = here.matrix.y.length(), reach = size + outline;
    if (scale == 0) return;
    Matrix place{here.matrix.x / scale, here.matrix.y / scale, here.matrix(pen)};
    add({.letter = letter,
         .typeface = typeface,
         .size = size * scale,
         .outline = outline * scale,
         .area = place,
         .colour = colour},
        {pen.x - reach, pen.y - reach, 3 * reach, 2 * reach});
}

void Frame::sort(Layer layer, int order) {
    here.order = layer == Layer::inherited ? here.order + order : order;
    if (layer != Layer::inherited) here.layer = layer;
}

void Frame::fade(float alpha) {
    alpha = std::clamp(alpha, 0.f, 1.f);
    here.alpha *= alpha;
    // From first on there are only pieces of this object, as its children are walked later. So it
    // doesn't matter whether the fading component comes before or after the others.
    for (std::size_t i = here.first; i < pieces.size(); ++i) pieces[i].colour = pieces[i].colour.faded(alpha);
}

void Frame::fadeParts(float alpha) {
    // Kept apart from alpha until walk has drawn all components, so the object's own pieces stay
    // as they are.
    here.partsAlpha *= std::clamp(alpha, 0.f, 1.f);
    here.flat = true;
}

void Frame::shift(Vec2 way) {
    // Only the difference counts, so the origin is taken off again. outside moves too, because the
    // children's places are worked out from it.
    Vec2 by = here.matrix(way) - here.matrix.origin;
    here.matrix.origin += by;
    here.outside.origin += by;
    for (std::size_t i = here.first; i < pieces.size(); ++i) {
        pieces[i].area.origin += by;
        pieces[i].seen = {pieces[i].seen.x + by.x, pieces[i].seen.y + by.y, pieces[i].seen.w, pieces[i].seen.h};
    }
}

// The clip stays an upright box even if the object is turned, and can only shrink on the way down.
void Frame::clip(Rect area) { here.clip = common(around(this->area(area)), here.clip); }

void Frame::start(Vec2 size, const Matrix& view) {
    screen = size;
    here = {.outside = view, .clip = {0, 0, size.x, size.y}};
    pieces.clear();
    order.clear();
}

void Frame::walk(Object& object, Group group) {
    if (!object.isActive() || object.isGone()) return;
    Matrix inside = group.outside * Matrix::of(object.position, object.rotation, object.scale);
    float pixel = object.pixel();
    group.outside = inside;
    // Objects count y upwards and drawings downwards, hence the minus.
    group.matrix = {inside.x * pixel, inside.y * -pixel, inside.origin};
    group.first = pieces.size();
    here = group;
    for (auto& ability : object.components())
        if (ability->isEnabled() && !ability->isGone()) ability->draw(*this);
    here.alpha *= std::exchange(here.partsAlpha, 1);
    if (here.alpha == 0) return;
    // group is this call's own copy, so what one child changes doesn't reach its siblings.
    group = here;
    for (auto& part : object.children()) walk(*part, group);
}
