#pragma once

#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/pantry.h"

// The small ways in which the Noodles counter differs from the others.
namespace noodles {
// No level brings the further coffee pots: the second step of each one brings the next.
void unlockCoffeePots();

class NoodlesPantry : public Pantry {
public:
    static bool checkUnlock(const std::string& partOfName);  // the player owns such an item

    void created() override;  // before the level hides what the player doesn't own
    void started() override;
    static void describe(Type<NoodlesPantry>& type) { type.base<Pantry>(); }
};

// Only a guest takes a piece off this tray: what is dropped on the bin comes back.
class KuihRempahTray : public DessertTray {
public:
    void wasted() override { cameBack(); }
    static void describe(Type<KuihRempahTray>& type) { type.base<DessertTray>(); }
};
}  // namespace noodles
