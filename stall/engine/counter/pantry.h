#pragma once

#include "engine/scene/component.h"
#include "tables/stall_table.h"

// The foods of the running stall: what they bring, and what it costs to throw them away.
class Pantry : public Component {
public:
    bool binCharges = true;  // else nothing is lost there, not even a dessert

    static Pantry& the() { return *live; }
    static const FoodTable& foods() { return StallTable::here().foods; }

    float priceOf(const Foods& foods) const;
    void chargeFor(const Foods& foods, Vec2 bin) const;  // the running level loses the coins, as far as it has them
    void chargeForUnserved(const Foods& foods, Vec2 bin) const;  // straight from a utensil

    // For a stall whose dishes look their own way. False: each food lies where the stall's foods say.
    virtual bool arrange(Object& /*dish*/, const Foods&) const { return false; }
    virtual void label(Object& /*order*/, const Foods&) const {}  // adds to its picture in a guest's bubble

    void created() override { live = this; }
    static void describe(Type<Pantry>& type);

protected:
    virtual float priceOfRow(const std::string& row) const { return StallTable::here().price(row); }

private:
    void charge(const Foods& foods, Vec2 bin, bool isUnserved) const;
    static inline Ref<Pantry> live;
};
