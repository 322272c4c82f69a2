/*
 * Darkens the screen with sprites laid around a rectangle, which is measured anew each frame from
 * the thing to be spared. The outline is taken to world space and back into this object's own
 * pixels, then rounded, and the pieces are placed against its edges. Setting a new thing goes
 * through the same path at once.
 */
#include "meta/tutorials/darkness.h"

#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/input/shape.h"

static constexpr float room = 20;      // around the thing; pixels, as all here
static constexpr float beyond = 6000;  // wider and higher than any screen

// Where a thing can be touched, or else its picture, as seen from another object, y up.
static Rect outlineOf(const Object& thing, const Object& from) {
    std::vector<Vec2> corners;
    // The touch shape wins over the picture, so the hole fits what the finger can hit.
    if (auto* shape = thing.get<Shape>()) {
        corners = shape->corners();
    } else if (auto* sprite = thing.getBelow<Sprite>()) {
        Rect picture = sprite->bounds();
        const Object& drawn = sprite->object();
        // Two opposite corners are enough, since the smallest and largest values are sorted out
        // below. The picture's y runs down, hence the minus.
        for (Vec2 corner : {Vec2{picture.x, picture.y}, Vec2{picture.x + picture.w, picture.y + picture.h}})
            corners.push_back(drawn.matrix()(Vec2{corner.x, -corner.y} * drawn.pixel()));
    }
    // Neither shape nor picture: an empty outline, which means no hole.
    if (corners.empty()) return {};
    for (Vec2& corner : corners) corner = from.matrix().back(corner) / from.pixel();
    auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    auto [low, high] = std::ranges::minmax(corners, {}, &Vec2::y);
    // Corners from x 100 to 180 give a left edge of 80 and a width of 120.
    return {left.x - room, low.y - room, right.x - left.x + 2 * room, high.y - low.y + 2 * room};
}

Rect Darkness::spare(Object* wanted, bool touchable) {
    thing = wanted;
    for (auto* part : {"hole", "ring"}) object().child(part)->layer = touchable ? Object::untouchableLayer : 0;
    // Placed now, so that the pieces already fit the new thing and the returned place.
    lateUpdate();
    return hole();
}

Rect Darkness::hole() const {
    Rect hole = thing ? outlineOf(*thing, object()) : Rect{};
    // With a pixel factor of 1.5, 10.2 becomes 15.3, then 15, then 10.
    for (float* side : {&hole.x, &hole.y, &hole.w, &hole.h})
        *side = std::round(*side * view::pixel()) / view::pixel();  // whole pixels, or bright seams show
    return hole;
}

void Darkness::lateUpdate() {
    Rect hole = this->hole();
    auto cover = [&](const char* part, Rect place) {
        Object* piece = object().child(part);
        // Without a hole its height is 0, so "left" and "right" go off, while "above" and "below"
        // meet at y 0 and cover everything.
        piece->setActive(place.w > 0 && place.h > 0);
        piece->position = place.middle();
        piece->get<Sprite>()->size = {place.w, place.h};
    };
    cover("above", {-beyond / 2, hole.y + hole.h, beyond, beyond});
    cover("below", {-beyond / 2, hole.y - beyond, beyond, beyond});
    cover("left", {hole.x - beyond, hole.y, beyond, hole.h});
    cover("right", {hole.x + hole.w, hole.y, beyond, hole.h});
    cover("hole", hole);
    // The empty Rect keeps the ring off when there is no hole; widening by 6 a side would leave a
    // square of 12.
    cover("ring",
          hole.w > 0 ? Rect{hole.x - 6, hole.y - 6, hole.w + 12, hole.h + 12} : Rect{});  // covers the hole's edge
}
