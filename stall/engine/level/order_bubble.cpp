/*
 * Lays out and animates the bubble over a customer. write counts plates and drinks, takes the
 * paper and the row height from that, and makes an icon for each dish. The dish keeps that icon,
 * and cross needs it later to know what to replace, so write has to come first.
 */
#include "stall/engine/level/order_bubble.h"

#include "engine/motion/moves.h"
#include "engine/scene/world.h"
#include "stall/engine/cooking/bin_controller.h"

// Plates stand below each other on the left, drinks on the right; drinks alone stand side by side.
// Lengths are pixels from the bubble's middle.
void OrderBubble::write(std::vector<Dish>& order, const StallTable& stall) {
    int drinks = std::ranges::count_if(order, [](const Dish& dish) { return !dish.custDrink.empty(); });
    int plates = static_cast<int>(order.size()) - drinks;
    int rows = plates ? std::max(plates, drinks) : 1;
    bool isTall = rows > 1;
    paper->drawing = isTall ? "bubble-tall" : "bubble";
    // Up to two rows keep their full height, more share 210 pixels: three rows get 70 each.
    float top = isTall ? 153 : 103, height = rows == 1 ? 116 : std::min(98.f, 210.f / rows);
    // This is relative to where the bubble stands, so a second write would lower a tall one again.
    if (isTall) object().position.y -= 36 / pixelsPerUnit;
    foot->position = Vec2{0, 36 - top} / pixelsPerUnit;

    float plateSize = std::min(drinks ? 0.72f : 0.92f, height / 130);
    int plate = 0, drink = 0;
    for (auto& dish : order) {
        // The shorter column is centred beside the longer: one plate beside two drinks is moved
        // down by half a row, to 30, between the drinks' rows at 79 and -19.
        auto rowOf = [&](int row, int of) { return top - 74 - height * (row + (rows - of) / 2.f); };
        if (dish.custDrink.empty()) {
            std::string under = dish.dishesOrdered.empty() ? "plate" : BinController::food(dish.dishesOrdered[0]).dish;
            Object& icon =
                addIcon(under == "hand" ? "blank" : under, {drinks ? -34.f : 0, rowOf(plate++, plates)}, plateSize);
            for (auto& food : dish.dishesOrdered) BinController::food(food).layOn(icon);
            dish.icon = icon;
        } else {
            // The result is used unchecked, so the order must come from orderOf with this same
            // stall.
            auto word = std::ranges::find(stall.word, dish.custDrink, &MenuWord::drink);
            // Drinks alone spread evenly around the middle: two stand at -40 and 40.
            Vec2 place =
                plates ? Vec2{74, rowOf(drink, drinks) - 10} : Vec2{80 * (drink - (drinks - 1) / 2.f), top - 84};
            dish.icon = addIcon(word->drawing, place, plates ? 0.66f : 0.78f);
            ++drink;
        }
    }
}

Object& OrderBubble::addIcon(const std::string& drawing, Vec2 place, float size) {
    Object& icon = World::the().add("order", &object());
    icon.position = place / pixelsPerUnit;
    icon.scale = {size, size};
    auto& sprite = icon.add<Sprite>();
    sprite.drawing = drawing;
    sprite.order = 1;
    return icon;
}

// A tick takes the place of what was served.
void OrderBubble::cross(const Dish& served) {
    if (!served.icon) return;
    // addIcon expects pixels, so the position is turned back into them. The tick begins at size 0
    // and grows after 0.1 seconds, just when the served icon has shrunk away.
    Object& tick = addIcon("tick", served.icon->position * pixelsPerUnit, 0);
    motion::scale(tick, {0.8f, 0.8f}, 0.25f).delay(0.1f).ease(Ease::outBack);
    // The callback holds its own reference to the icon, so the dish itself may be gone by then.
    motion::scale(*served.icon, {0, 0}, 0.1f).then([icon = served.icon] { icon->destroy(); });
}

void OrderBubble::showPatience(float part, Mood mood) {
    // Indexed by the value of mood, so the order here must stay that of the enum.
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
        .field("foot", &OrderBubble::foot, "the bar and the badge")
        .field("filling", &OrderBubble::filling)
        .field("badge", &OrderBubble::badge);
}
