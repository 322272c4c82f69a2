#include "meta/tutorials/darkness.h"

#include "engine/draw/sprite.h"
#include "engine/draw/view.h"

static constexpr float room = 20;     // around the thing; pixels, as all here
static constexpr float beyond = 6000;  // wider and higher than any screen

// The corners of a thing's picture as seen from another object, y up.
static Rect outlineOf(const Object& thing, const Object& from) {
    auto* sprite = thing.getBelow<Sprite>();
    if (!sprite) return {};
    Rect picture = sprite->bounds();
    const Object& drawn = sprite->object();
    auto corner = [&](float x, float y) {
        return from.matrix().back(drawn.matrix()(Vec2{x, -y} * drawn.pixel())) / from.pixel();
    };
    Vec2 a = corner(picture.x, picture.y + picture.h), b = corner(picture.x + picture.w, picture.y);
    return {std::min(a.x, b.x) - room, std::min(a.y, b.y) - room, std::abs(b.x - a.x) + 2 * room, std::abs(b.y - a.y) + 2 * room};
}

void Darkness::spare(Object* wanted) {
    thing = wanted;
    lateUpdate();
}

void Darkness::lateUpdate() {
    Rect hole = thing ? outlineOf(*thing, object()) : Rect{};
    for (float* side : {&hole.x, &hole.y, &hole.w, &hole.h}) *side = std::round(*side * view::pixel()) / view::pixel();  // or gaps shine
    auto cover = [&](const char* part, Rect place) {
        Object* piece = object().child(part);
        piece->setActive(place.w > 0 && place.h > 0);
        piece->position = place.middle();
        piece->get<Sprite>()->size = {place.w, place.h};
    };
    cover("above", {-beyond / 2, hole.y + hole.h, beyond, beyond});
    cover("below", {-beyond / 2, hole.y - beyond, beyond, beyond});
    cover("left", {hole.x - beyond, hole.y, beyond, hole.h});
    cover("right", {hole.x + hole.w, hole.y, beyond, hole.h});
    cover("hole", hole);
    cover("ring", hole.w > 0 ? Rect{hole.x - 6, hole.y - 6, hole.w + 12, hole.h + 12} : Rect{});  // covers the hole's edge
}
