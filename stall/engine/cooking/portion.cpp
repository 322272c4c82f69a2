/*
 * Hands out food and settles what becomes of it. A source's give() makes a new object at its own
 * place and puts it into the hand. From there the portion ends in one of three ways: use() when
 * something takes it, throwAway() for the bin, or destroyed() when it has flown home. Each tells
 * the source just once, because the first two clear the source before they destroy the object.
 */
#include "stall/engine/cooking/portion.h"

#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "stall/engine/cooking/bin_controller.h"

Portion& Source::give(const std::string& food, Doneness doneness) {
    Object& object = World::the().add(food);
    object.setWorldPosition(this->object().worldPosition());
    object.add<Sprite>().drawing = BinController::food(food).inHand(doneness);
    auto& portion = object.add<Portion>();
    portion.food = food;
    portion.doneness = doneness;
    portion.source = this;
    // Read after the object was moved to its source, so this is where it flies back to.
    portion.home = object.worldPosition();
    portion.pickUp();
    given = portion;
    return portion;
}

void Portion::use() {
    if (source) source->used();
    // Without this, destroyed() would also report the used food as come back.
    source = nullptr;
    object().destroy();
}

bool Portion::throwAway() {
    // Food from a supply costs nothing, so the bin refuses it and nothing is charged.
    if (!source || source->isSupply()) return false;
    auto& food = BinController::food(this->food);
    auto& counter = BinController::the();
    // A food with no price of its own for waste is charged at its selling price.
    counter.charge(counter.priceOnPlate(food.wasted.empty() ? food.price : food.wasted));
    source->wasted();
    source = nullptr;
    object().destroy();
    return true;
}

void Portion::destroyed() {
    if (source) source->cameBack();
}

void Supply::started() { BinController::food(food); }  // tells at once if there is none

void Supply::tapped() {
    // The bottle exists once: while its portion is still about, that one is caught instead of
    // making a second.
    if (whole && given) return given->pickUp();  // caught on its way back
    give(food);
    if (auto* sprite = object().get<Sprite>()) sprite->visible = !whole;
}

void Supply::used() {
    if (auto* sprite = object().get<Sprite>()) sprite->visible = true;
}

void Supply::describe(Type<Supply>& type) {
    type.base<CounterPart>()
        .field("food", &Supply::food, "what it gives")
        .field("whole", &Supply::whole, "the thing itself is taken, such as a bottle");
}
