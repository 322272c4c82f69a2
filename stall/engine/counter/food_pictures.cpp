/*
 * Builds the look of dishes and of food in the hand from sprites hung below one object. A dish
 * first loses its old pieces; then the pantry may arrange it, else one picture may stand for the
 * whole combination, else each food is drawn by itself, shifted to its slot and raised by what
 * lies below. Food in the hand prefers a single held drawing and falls back to pieces around the
 * first food. Places are in pixels, with y downwards, until they become world units.
 */
#include "stall/engine/counter/food_pictures.h"

#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "stall/engine/counter/pantry.h"

#include <numeric>

namespace {
constexpr const char* pieceTag = "piece";
constexpr Colour charred{110, 84, 76};
// Used twice: as the draw order of tops, and as the limit below which foods count towards a top's
// height.
constexpr int aboveAll = 50;  // order

Vec2 inWorld(Vec2 pixels) { return Vec2{pixels.x, -pixels.y} / pixelsPerUnit; }

// Which of its kind's places the food at that index has.
Vec2 slotOf(const Foods& foods, std::size_t index) {
    auto& table = Pantry::foods();
    for (auto& name : table[foods[index]].kind) {
        auto* kind = findNamed(table.kind, name);
        if (!kind) continue;
        auto isAlike = [&](auto& food) { return has(table[food].kind, name); };
        // Alike foods are numbered as they come: of two eggs the second gets number 1, the second
        // place. The first list with room for both wins, so shorter lists have to stand before
        // longer ones.
        std::size_t count = std::ranges::count_if(foods, isAlike);
        std::size_t number = std::count_if(foods.begin(), foods.begin() + index, isAlike);
        for (auto& places : kind->places)
            if (places.at.size() >= count) return places.at[number];
    }
    return {};
}

// What has no place of its own moves with the food that it needs, as berries with their cake.
Vec2 shiftOf(const Foods& foods, std::size_t index) {
    // A place of exactly zero counts as none, and the food then follows what it needs.
    if (Vec2 own = slotOf(foods, index); own != Vec2{}) return own;
    auto below = std::ranges::find_first_of(foods, Pantry::foods()[foods[index]].needs);
    return below == foods.end() ? Vec2{} : slotOf(foods, below - foods.begin());
}

// Of foods with the same order, the one in the nearer place hides the other.
std::vector<std::size_t> backToFront(const Foods& foods) {
    std::vector<std::size_t> indices(foods.size());
    std::iota(indices.begin(), indices.end(), 0);
    // y grows downwards here, so the farther foods come first; the stable sort keeps the order of
    // the list among equals.
    std::ranges::stable_sort(indices, {}, [&](std::size_t index) { return slotOf(foods, index).y; });
    return indices;
}

// How high the foods of a smaller order are stacked.
float heightBelow(const Foods& foods, int order) {
    // Only strictly smaller orders count: over bread of order 1 and height 10, two foods of order
    // 2 both start at 10.
    float height = 0;
    for (auto& name : foods)
        if (auto& food = Pantry::foods()[name]; food.order < order) height += food.height;
    return height;
}

Object& addFood(Object& whole, const Food& food, Doneness doneness) {
    // Done food picks the burnt drawing here too, but the next line discards it.
    const std::string& special = doneness == Doneness::raw ? food.raw : food.burnt;
    bool isSpecial = doneness != Doneness::done && !special.empty();
    Object& piece =
        foodPictures::addPiece(whole, food.name, isSpecial ? special : foodPictures::drawingOf(food), food.order + 1);
    if (doneness == Doneness::burnt && !isSpecial) piece.get<Sprite>()->colour = charred;
    return piece;
}

void place(Object& piece, const Food& food, Vec2 pixels) {
    piece.position = inWorld(pixels);
    piece.scale = {food.scale, food.scale};
    piece.rotation = food.rotation;
}
}  // namespace

std::string foodPictures::drawingOf(const Food& food) {
    return drawingAfter(StallTable::here().steps(food.looksBy), food.drawing);
}

Object& foodPictures::addPiece(Object& whole, const std::string& name, const std::string& drawing, int order) {
    Object& piece = World::the().add(name, &whole);
    piece.layer = Object::untouchableLayer;
    // layOnDish() removes children by this tag, so other children of the dish stay.
    piece.tag = pieceTag;
    auto& sprite = piece.add<Sprite>();
    sprite.drawing = drawing;
    sprite.visible = !drawing.empty();
    sprite.order = order;
    return piece;
}

void foodPictures::layOnDish(Object& dish, const Foods& foods) {
    for (auto& old : dish.children())
        if (old->tag == pieceTag) old->destroy();
    if (auto* pantry = find<Pantry>(); pantry && pantry->arrange(dish, foods)) return;
    if (auto* whole = findCombination(Pantry::foods().picture, foods); whole && !whole->drawing.empty()) {
        const Food& first = Pantry::foods()[whole->foods[0]];
        // The picture stands where the combination's first food would, in its size, and bears the
        // name of the last food in the list.
        place(addPiece(dish, foods.back(), whole->drawing, 1), first, first.at);
        return;
    }
    for (std::size_t i : backToFront(foods)) {
        const Food& food = Pantry::foods()[foods[i]];
        Vec2 at = food.at + shiftOf(foods, i);
        place(addFood(dish, food, Doneness::done), food, at - Vec2{0, heightBelow(foods, food.order)});
        if (!food.top.empty())
            place(addPiece(dish, "top", food.top, aboveAll), food, at - Vec2{0, heightBelow(foods, aboveAll)});
    }
}

void foodPictures::layTogether(Object& whole, const Foods& foods, Doneness doneness) {
    const Food& first = Pantry::foods()[foods.at(0)];
    for (auto& name : foods) {
        const Food& food = Pantry::foods()[name];
        Object& piece = addFood(whole, food, doneness);
        // The first food lands at zero in size 1 and the rest follow: with scales 0.5 and 0.25 the
        // second gets 0.5, and 30 pixels between them become 60.
        piece.position = inWorld(food.at - first.at) / first.scale;
        piece.scale = Vec2{food.scale, food.scale} / first.scale;
    }
}

Object& foodPictures::inHand(const Foods& foods, Doneness doneness) {
    Object& hand = World::the().add(foods.at(0));
    auto& own = hand.add<Sprite>();
    own.layer = Layer::dragged;
    const Food& first = Pantry::foods()[foods[0]];
    auto* whole = findCombination(Pantry::foods().picture, foods);
    std::string held = whole ? whole->held : "";
    // A single raw food with a raw drawing does not take its held picture here, as that would hide
    // the raw look.
    if (foods.size() == 1 && (doneness == Doneness::done || (doneness == Doneness::raw && first.raw.empty())))
        held = first.held;
    own.drawing = doneness == Doneness::burnt ? "" : held;
    own.visible = !own.drawing.empty();
    // Food that has yet to be cooked is no dish, and shows its raw side.
    if (!own.visible)
        layTogether(hand, foods, doneness == Doneness::done && first.dish == "none" ? Doneness::raw : doneness);
    return hand;
}

Object& foodPictures::served(const Foods& foods, Object* parent) {
    Object& dish = World::the().add("order", parent);
    auto* kind = findNamed(Pantry::foods().dish, Pantry::foods().dishOf(foods));
    auto& sprite = dish.add<Sprite>();
    sprite.drawing = kind ? kind->drawing : "";
    sprite.visible = !sprite.drawing.empty();
    sprite.order = 1;
    layOnDish(dish, foods);
    return dish;
}

std::string drawingAfter(int steps, const std::string& drawing) {
    // Given "wok-1" and 2 steps, it tries "wok-3", then "wok-2", and else returns "wok-1" as it
    // came; 0 steps try nothing.
    std::string plain = drawing.ends_with("-1") ? drawing.substr(0, drawing.size() - 2) : drawing;
    for (int number = steps + 1; number > 1; --number)
        if (auto better = plain + "-" + std::to_string(number); Atlas::game().find(better)) return better;
    return drawing;
}
