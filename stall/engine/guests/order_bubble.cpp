/*
 * Lays out an order on a sheet of paper and marks what has been served. write() has draw() make
 * and measure an icon for each dish, sorts the icons into two columns and lets
 * placeBelowEachOther() scale and place them; the space they take then sets the size of the paper
 * and the places of the parts at its foot. cross() uses the icon that draw() stored in the dish,
 * so a dish must have gone through write() before. Layout is reckoned in pixels and turned into
 * world units by inWorld().
 */
#include "stall/engine/guests/order_bubble.h"

#include "engine/core/named.h"
#include "engine/draw/group.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"

// Lengths are pixels from the bubble's upper left corner, y down.
static Vec2 inWorld(Vec2 pixels) { return Vec2{pixels.x, -pixels.y} / pixelsPerUnit; }

// Around all drawings of a dish, from its own place.
static Rect boundsOf(const Object& dish) {
    // Starts inside out, so that the first visible drawing sets both corners. At least one must be
    // visible for the result to mean anything.
    Vec2 least{1e6, 1e6}, most{-1e6, -1e6};
    auto include = [&](const Object& part, Vec2 at, float scale) {
        // The dish itself and each of its direct children must carry a Sprite; hidden ones don't
        // count.
        auto* sprite = part.get<Sprite>();
        if (!sprite->visible) return;
        Rect drawn = sprite->bounds();
        least = {std::min(least.x, at.x + drawn.x * scale), std::min(least.y, at.y + drawn.y * scale)};
        most = {std::max(most.x, at.x + (drawn.x + drawn.w) * scale),
                std::max(most.y, at.y + (drawn.y + drawn.h) * scale)};
    };
    include(dish, {}, 1);
    // Pieces are placed in world units with y up, so y is turned over here. Only scale.x is used:
    // pieces are taken to be scaled evenly.
    for (auto& piece : dish.children())
        include(*piece, piece->position * Vec2{pixelsPerUnit, -pixelsPerUnit}, piece->scale.x);
    return {least.x, least.y, most.x - least.x, most.y - least.y};
}

constexpr float wide = 216, narrow = 88;  // the columns of plates and of drinks

// Plates stand below each other, with drinks in a column of their own beside them. The paper grows around them.
void OrderBubble::write(std::vector<Dish>& order) {
    constexpr float edge = 12, footHeight = 54, tallest = 324, rowHeight = 132;
    std::vector<Icon> plates, small;
    for (auto& dish : order) {
        auto& kind = Pantry::foods().dishOf(dish.foods);
        (kind == "glass" || kind == "hand" ? small : plates).push_back(draw(dish));
    }
    // An order of drinks alone moves to the wide column; small is empty then, and the paper gets
    // no second column.
    if (plates.empty()) std::swap(plates, small);
    // Two rows take 264 pixels. Three would take 396 and are held to 324, which leaves 108 for
    // each.
    float height = std::min(tallest, rowHeight * std::max<std::size_t>({plates.size(), small.size(), 1}));
    // Long plates may have the room that no drink needs.
    float width = wide;
    // Each plate is measured as if it had both columns, 216 + 88 = 304 pixels, so the width grows
    // as far as the widest plate needs and never beyond 304.
    if (small.empty())
        for (auto& plate : plates)
            width = std::max(width, plate.drawn.w * plate.fitting({wide + narrow, height / plates.size()}));
    placeBelowEachOther(plates, {edge, edge, width, height});
    placeBelowEachOther(small, {edge + width, edge, narrow, height});

    // One plate of usual width makes a paper of 24 + 216 = 240 by 24 + 132 + 54 = 210 pixels; a
    // column of drinks adds 88 to the width.
    paper->size = {2 * edge + width + (small.empty() ? 0 : narrow), 2 * edge + height + footHeight};
    paper->object().position = inWorld(paper->size / 2);
    foot->position = inWorld({paper->size.x / 2, paper->size.y - 38});
    hanging->position = inWorld({paper->size.x - 76, paper->size.y + 44});
}

// The smallest of the three wins, so a picture fits both ways and never grows beyond its own
// limit.
float OrderBubble::Icon::fitting(Vec2 room) const { return std::min({largest, room.x / drawn.w, room.y / drawn.h}); }

OrderBubble::Icon OrderBubble::draw(Dish& dish) {
    Object& place = World::the().add("order", &object());
    Object& picture = foodPictures::served(dish.foods, &place);
    if (auto* pantry = find<Pantry>()) pantry->label(picture, dish.foods);
    // Only gives the limit for the scale; a kind that isn't found gets 1.
    auto* kind = findNamed(Pantry::foods().dish, Pantry::foods().dishOf(dish.foods));
    dish.icon = place;
    return {place, picture, boundsOf(picture), kind ? kind->inOrder : 1};
}

// With a line between them, so that nobody takes the marks of one for those of the next.
void OrderBubble::placeBelowEachOther(const std::vector<Icon>& icons, Rect room) {
    constexpr float lineHeight = 12;
    Vec2 cell{room.w, room.h / icons.size()};
    for (std::size_t i = 0; i < icons.size(); ++i) {
        auto& [place, picture, drawn, largest] = icons[i];
        place.position = inWorld({room.x + cell.x / 2, room.y + cell.y * (i + 0.5f)});
        // The line's height is taken off every cell, the first too, so that all rows have the same
        // room: two in 264 pixels get 120 each.
        float scale = icons[i].fitting(cell - Vec2{0, icons.size() > 1 ? lineHeight : 0});
        picture.scale = {scale, scale};
        // Puts the middle of what is drawn, not the picture's origin, on the middle of the cell.
        // The bounds are unscaled, hence the factor.
        picture.position = inWorld(drawn.middle() * -scale);
        if (i == 0) continue;
        Object& line = foodPictures::addPiece(place, "line", "order-line", 0);
        // The place is the middle of its cell, so half a cell up is the border to the row above.
        line.position = inWorld({0, -cell.y / 2});
        line.scale = {room.w / wide, 1};
    }
}

// What was served stays, faded, under a tick.
void OrderBubble::cross(const Dish& served) {
    // Child 0 has to be the picture: draw() puts it there before any line is added. The tick hangs
    // on the place instead, so it doesn't fade along.
    motion::fade(served.icon->child(0)->add<Fade>(), 0.3f, 0.15f);
    Object& tick = foodPictures::addPiece(*served.icon, "tick", "tick", 100);
    tick.scale = {};
    motion::scale(tick, {0.8f, 0.8f}, 0.25f).ease(Ease::outBack);
}

void OrderBubble::shake() {
    motion::punch(object(), object().position, {14 / pixelsPerUnit, 0}, 0.4f, 6);
    SoundHandler::playSound("click-locked");
}

void OrderBubble::showPatience(float part, Mood mood) {
    // Must keep the order of Mood, whose value is the index.
    constexpr const char* names[] = {"good", "wait", "bad"};
    std::string name = names[static_cast<int>(mood)];
    filling->drawing = "patience-fill-" + name;
    filling->amount = part;
    badge->drawing = "mood-" + name;
}

void OrderBubble::open() {
    object().setActive(true);
    object().scale = {0.2f, 0.2f};
    motion::scale(object(), {1, 1}, 0.2f).ease(Ease::outBack);
}

void OrderBubble::close() { object().setActive(false); }

void OrderBubble::describe(Type<OrderBubble>& type) {
    type.field("paper", &OrderBubble::paper)
        .field("foot", &OrderBubble::foot)
        .field("hanging", &OrderBubble::hanging)
        .field("filling", &OrderBubble::filling)
        .field("badge", &OrderBubble::badge);
}
