#pragma once

#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/dispenser.h"
#include "stall/engine/counter/pantry.h"

// The small ways in which the Noodles counter differs from the others.
namespace noodles {
class NoodlesPantry : public Pantry {
public:
    static bool checkUnlock(const std::string& partOfName);  // the player owns such an item

    void started() override;
    static void describe(Type<NoodlesPantry>& type) { type.base<Pantry>(); }
};

// A further dispenser is an item of the shop, named as its object. No level brings it, but another item does.
class CoffeeDispenser : public Dispenser {
public:
    std::string after;  // the item whose second step brings it

    void created() override;  // before the level hides what the player doesn't own
    static void describe(Type<CoffeeDispenser>& type);
};

// Only a guest takes a piece off this tray: what is dropped on the bin comes back.
class BuyKuihRempah : public DessertTray {
public:
    void wasted() override { cameBack(); }
    static void describe(Type<BuyKuihRempah>& type) { type.base<DessertTray>(); }
};
}  // namespace noodles
