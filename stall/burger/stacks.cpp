/*
 * Turns a list of foods into pictures stacked on a plate or an order. stackOf picks the burger or
 * the sausage bun list, drops the foods that aren't there and settles the order; arrange then
 * places one piece per slice, each higher than the last. The crown is handled apart from the
 * slices, because on a tray it gets a component that moves it between leaning and closed.
 */
#include "stall/burger/stacks.h"

#include "engine/draw/sprite.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/plate.h"

namespace burger {
// Lengths are pixels from the middle of the plate, y down.
static Vec2 inWorld(Vec2 pixels) { return Vec2{pixels.x, -pixels.y} / pixelsPerUnit; }

// Slices are numbered from 2 upwards, so up to 18 of them stay below the crown.
constexpr int behindStack = 1, aboveStack = 20;  // order

bool BurgerPantry::isSausageBun(const Foods& foods) const {
    return std::ranges::any_of(sausageBunFoods, [&](auto& food) { return has(foods, food); });
}

// Without its bun, each food lies on the one that came before it.
std::vector<Slice> BurgerPantry::stackOf(const Foods& foods) const {
    std::vector<Slice> stack = isSausageBun(foods) ? sausageBun : burger;
    // The first entry has to be the lower bun, and the list can't be empty. It is read before the
    // erasing, which may remove it.
    bool hasBun = has(foods, stack.at(0).food);
    std::erase_if(stack, [&](const Slice& one) { return !has(foods, one.food); });
    // Foods that came as cheese, then patty, are stacked with the cheese below, whatever the list
    // says.
    if (!hasBun) std::ranges::sort(stack, {}, [&](const Slice& one) { return std::ranges::find(foods, one.food); });
    return stack;
}

bool BurgerPantry::arrange(Object& dish, const Foods& foods) const {
    constexpr float roomForCrown = 16;
    bool isOnTray = dish.get<Plate>(), hasCrown = has(foods, crown.food);
    // On a tray the stack moves 16 pixels to the left, as the open crown leans out to the right.
    Vec2 at{isOnTray && hasCrown ? -roomForCrown : 0, -2};
    int order = behindStack;
    for (auto& slice : stackOf(foods)) {
        // The lowest slice ignores its rise. With rises of 5, 8 and 6, y goes -2, -10, -16.
        if (order > behindStack) at.y -= slice.rise;
        foodPictures::addPiece(dish, slice.food, slice.drawing, ++order).position = inWorld(at);
    }
    if (hasCrown) {
        Object& top = foodPictures::addPiece(dish, "crown", crown.drawing, aboveStack);
        top.position = inWorld(at - Vec2{0, crown.rise});
        if (isOnTray) {
            auto& lid = top.add<Crown>();
            lid.onTop = top.position;
            lid.closes = isWithin(wholeBurger, foods);
            // Puts the crown into its pose at once instead of leaving it closed until the next
            // update.
            lid.update();
        }
    }
    // A crown without any slice doesn't count as a stack.
    return order > behindStack;
}

// Beside marks, the plate would only take room.
void BurgerPantry::label(Object& order, const Foods& foods) const {
    Pantry::label(order, foods);
    if (order.child("mark")) order.get<Sprite>()->visible = false;
}

// The marks stand in columns beside a tall burger, and in a row below a long sausage bun.
Vec2 BurgerPantry::placeOfMark(const Foods& foods, int number, int count) const {
    constexpr int inColumn = 3;
    if (isSausageBun(foods)) return Pantry::placeOfMark(foods, number, count);
    // Mark 4 stands in the second column, second from the top: 4 / 3 is 1 and 4 % 3 is 1.
    return {112 + marksApart * (number / inColumn), -marksApart * (number % inColumn)};
}

void Crown::update() {
    bool isClosed = closes && object().parent()->get<Sprite>()->layer == Layer::dragged;
    object().position = isClosed ? onTop : inWorld({56, -16});
    object().scale = isClosed ? Vec2{1, 1} : Vec2{0.8f, 0.8f};
    object().rotation = isClosed ? 0 : -24;
    object().get<Sprite>()->order = isClosed ? aboveStack : behindStack;
}

std::string Slice::problem() const { return Atlas::game().find(drawing) ? "" : Atlas::game().suggest(drawing); }

void Slice::describe(Type<Slice>& type) {
    type.field("food", &Slice::food)
        .field("drawing", &Slice::drawing)
        .field("rise", &Slice::rise)
        .check(&Slice::problem);
}

void BurgerPantry::describe(Type<BurgerPantry>& type) {
    type.base<Pantry>()
        .field("burger", &BurgerPantry::burger)
        .field("sausageBun", &BurgerPantry::sausageBun)
        .field("sausageBunFoods", &BurgerPantry::sausageBunFoods)
        .field("crown", &BurgerPantry::crown)
        .field("wholeBurger", &BurgerPantry::wholeBurger);
}
}  // namespace burger
