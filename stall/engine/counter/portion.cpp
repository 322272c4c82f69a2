/*
 * Hands food from a source to the finger and reports back what became of it. lift() returns what
 * is still out, else offer() may call give(), which links source and portion to each other.
 * Whether food is used, wasted or comes back, the report goes through tell(), which cuts both
 * links before it calls the source.
 */
#include "stall/engine/counter/portion.h"

#include "engine/draw/sprite.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"

// What is on its way back is caught again.
Draggable* Source::lift() {
    if (!given) offer();
    return given.get();
}

Portion& Source::give(const Foods& foods, Doneness doneness) {
    Object& picture = foodPictures::inHand(foods, doneness);
    picture.setWorldPosition(object().worldPosition());
    auto& portion = picture.add<Portion>();
    portion.foods = foods;
    portion.doneness = doneness;
    portion.source = this;
    portion.home = picture.worldPosition();
    given = portion;
    return portion;
}

Portion* Portion::edible(Draggable& thing) {
    auto* portion = dynamic_cast<Portion*>(&thing);
    return portion && portion->doneness == Doneness::done ? portion : nullptr;
}

bool Portion::canBeServed() const { return doneness == Doneness::done && Pantry::foods().dishOf(foods) == "hand"; }

void Portion::tell(void (Source::*what)()) {
    // Emptied first so that the source hears one report only: when end() destroys the object after
    // used(), destroyed() finds no source and stays silent.
    Source* from = std::exchange(source, nullptr).get();
    if (!from) return;
    from->given = nullptr;
    (from->*what)();
}

void Portion::end(void (Source::*what)()) {
    tell(what);
    object().destroy();
}

bool Portion::throwAway(Vec2 bin) {
    // Food from a supply is refused, so it goes home and costs nothing.
    if (!source || source->isSupply()) return false;
    Pantry::the().chargeForUnserved(foods, bin);
    end(&Source::wasted);
    return true;
}

void Supply::offer() {
    give({food});
    showItself(!whole);
}

void Supply::showItself(bool on) {
    if (auto* sprite = object().get<Sprite>(); sprite && whole) sprite->visible = on;
}

void Supply::describe(Type<Supply>& type) {
    type.base<CounterPart>().field("food", &Supply::food).field("whole", &Supply::whole);
}
