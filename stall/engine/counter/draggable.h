#pragma once

#include "engine/core/vec.h"
#include "stall/engine/counter/counter_part.h"

// A thing that the player can hold: a plate, a glass, a portion of food.
class Draggable : public CounterPart {
public:
    Foods foods;
    Vec2 home;  // in the world; where it goes when nobody wants it

    void goHome();
    virtual bool canBeServed() const = 0;
    virtual void use() = 0;  // a guest, a dish or a utensil has taken it
    // Into the bin at that place, for its price; false: it need not, and goes home.
    virtual bool throwAway(Vec2 bin) = 0;

protected:
    virtual void arrived();
};

// A plate, bowl or glass. Whoever put it on the counter has room for another once it is gone.
class Serving : public Draggable {
public:
    std::string dish;  // "plate", as foods want it

    void add(const Foods& more);
    bool wants(const Foods& portion) const override;
    Foods inside() const override { return foods; }

    Draggable* lift() override { return this; }
    bool canBeServed() const override { return !foods.empty(); }
    void use() override { object().destroy(); }
    bool throwAway(Vec2 bin) override;
    static void describe(Type<Serving>& type) { type.base<CounterPart>(); }
};
