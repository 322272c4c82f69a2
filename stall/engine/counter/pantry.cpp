#include "stall/engine/counter/pantry.h"

#include "hud/gui_manager.h"
#include "stall/engine/level/rising_number.h"

float Pantry::priceOf(const Foods& names) const {
    float sum = 0;
    for (auto& name : names) {
        const Food& food = foods()[name];
        // A drink is priced as it is poured, by the table alone.
        for (auto& row : food.price) sum += food.dish == "glass" ? StallTable::here().price(row) : priceOfRow(row);
    }
    return sum;
}

void Pantry::chargeFor(const Foods& names, Vec2 bin) const { charge(names, bin, false); }
void Pantry::chargeForUnserved(const Foods& names, Vec2 bin) const { charge(names, bin, true); }

void Pantry::charge(const Foods& names, Vec2 bin, bool isUnserved) const {
    float loss = 0;
    for (auto& name : names) {
        const Food& food = foods()[name];
        if (!binCharges || food.freeInBin) continue;
        for (auto& row : isUnserved && !food.wasted.empty() ? food.wasted : food.price) loss += priceOfRow(row);
    }
    if (loss <= 0) return;
    GUIManager::the().updatePlayerCurrentMoney(-loss, false);
    showRising(Rising::loss, loss, bin + Vec2{-0.2f, 1.5f});
}

void Pantry::describe(Type<Pantry>& type) { type.field("binCharges", &Pantry::binCharges); }
