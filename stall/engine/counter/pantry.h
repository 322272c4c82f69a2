#pragma once

#include "engine/scene/component.h"
#include "tables/stall_table.h"

// A small sign on an order in a guest's bubble, for a food that is hard to tell in the dish.
struct OrderMark {
    std::string food, drawing;
    std::string problem() const;
    static void describe(Type<OrderMark>& type);
};

// The foods of the running stall: what they bring, and what it costs to throw them away.
class Pantry : public Component {
public:
    bool binCharges = true;  // else nothing is lost there, not even a dessert
    std::vector<OrderMark> mark;
    Vec2 marksAt;  // the middle of their row, in pixels from the middle of the dish, y down
    float markSize = 1;

    static Pantry& the() { return *live; }
    static const FoodTable& foods() { return StallTable::here().foods; }

    float priceOf(const Foods& foods) const;
    void chargeFor(const Foods& foods, Vec2 bin) const;  // the running level loses the coins, as far as it has them
    void chargeForUnserved(const Foods& foods, Vec2 bin) const;  // straight from a utensil

    // For a stall whose dishes look their own way. False: each food lies where the stall's foods say.
    virtual bool arrange(Object& /*dish*/, const Foods&) const { return false; }
    virtual void label(Object& order, const Foods& wanted) const;  // adds the marks to its picture in a bubble

    void created() override { live = this; }
    static void describe(Type<Pantry>& type);

protected:
    static constexpr float marksApart = 54;                                      // pixels
    virtual Vec2 placeOfMark(const Foods& wanted, int number, int count) const;  // as `marksAt`

private:
    void charge(const Foods& foods, Vec2 bin, bool isUnserved) const;
    static inline Ref<Pantry> live;
};
