/*
 * Works out what foods cost, takes the loss from the player's money when food lands in the bin,
 * and hangs signs on an order. Both ways of charging share one method and differ only in which
 * rows of the price table they add up.
 */
#include "stall/engine/counter/pantry.h"

#include "engine/draw/sprite.h"
#include "hud/gui_manager.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/level/rising_number.h"

float Pantry::priceOf(const Foods& names) const {
    float sum = 0;
    for (auto& name : names)
        for (auto& row : foods()[name].price) sum += StallTable::here().price(row);
    return sum;
}

void Pantry::chargeFor(const Foods& names, Vec2 bin) const { charge(names, bin, false); }
void Pantry::chargeForUnserved(const Foods& names, Vec2 bin) const { charge(names, bin, true); }

void Pantry::charge(const Foods& names, Vec2 bin, bool isUnserved) const {
    float loss = 0;
    for (auto& name : names) {
        const Food& food = foods()[name];
        if (!binCharges || food.freeInBin) continue;
        // In an unserved dish, a food with `wasted` rows is charged by those; otherwise its full
        // price counts.
        for (auto& row : isUnserved && !food.wasted.empty() ? food.wasted : food.price)
            loss += StallTable::here().price(row);
    }
    // Without a loss the money is left alone and no number rises.
    if (loss <= 0) return;
    GUIManager::the().updatePlayerCurrentMoney(-loss, false);
    showRising(Rising::loss, loss, bin + Vec2{-0.2f, 1.5f});
}

void Pantry::label(Object& order, const Foods& wanted) const {
    constexpr int aboveTheFood = 20;
    auto isWanted = [&](const OrderMark& one) { return has(wanted, one.food); };
    // The count comes first, because the row can be centred only when its length is known. A food
    // wanted twice still gets each of its marks once.
    int count = static_cast<int>(std::ranges::count_if(mark, isWanted)), number = 0;
    for (auto& one : mark) {
        if (!isWanted(one)) continue;
        Object& sign = foodPictures::addPiece(order, "mark", one.drawing, aboveTheFood);
        sign.scale = {markSize, markSize};
        sign.position = placeOfMark(wanted, number++, count) * Vec2{1, -1} / pixelsPerUnit;
    }
}

Vec2 Pantry::placeOfMark(const Foods&, int number, int count) const {
    // The row is centred on `marksAt`: three marks stand at -1, 0 and 1 times the gap, two at -0.5
    // and 0.5.
    return marksAt + Vec2{marksApart * (number - (count - 1) / 2.f), 0};
}

std::string OrderMark::problem() const { return Atlas::game().find(drawing) ? "" : Atlas::game().suggest(drawing); }

void OrderMark::describe(Type<OrderMark>& type) {
    type.field("food", &OrderMark::food).field("drawing", &OrderMark::drawing).check(&OrderMark::problem);
}

void Pantry::describe(Type<Pantry>& type) {
    type.field("binCharges", &Pantry::binCharges)
        .field("mark", &Pantry::mark)
        .field("marksAt", &Pantry::marksAt)
        .field("markSize", &Pantry::markSize);
}
