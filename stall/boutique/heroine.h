#pragma once

#include "stall/boutique/stop.h"
#include "stall/boutique/walking_figure.h"
#include "tables/rows.h"

#include <deque>

namespace boutique {
// The heroine. She walks from stop to stop in the order of the taps, and carries what the HUD's slots show.
class Heroine : public Awaited {
public:
    Ref<WalkingFigure> figure;
    Ref<Sprite> waitingBar;  // its filling

    struct Visit {
        Ref<Stop> stop;
        Vec2 point;  // as it was at the tap: she doesn't run after a customer who has gone on since
    };
    static constexpr std::size_t mostStops = 9;
    bool addStop(Stop& stop);                                 // false: her route is full
    const std::deque<Visit>& route() const { return stops; }  // the first is served, or walked to
    const std::vector<const UpgradeItem*>& itemList() const { return items; }
    bool hasRoom() const;
    bool isReady() const override { return stops.empty(); }

    // What a stop has her do.
    Routine work(Seconds time, Facing towards, const char* tool = "");
    Routine take(const UpgradeItem* item);
    Routine give(const UpgradeItem* item, Vec2 to);
    void shrug();  // she came for nothing

    void started() override;
    static void describe(Type<Heroine>& type);

private:
    Routine followRoute();
    void numberStops();
    void showItems();
    void removeSomething(std::size_t slot);

    std::deque<Visit> stops;
    std::vector<const UpgradeItem*> items;  // slot by slot
    bool handsAreBusy = false;              // she works, or an item flies
    double slotsDeafUntil = 0;  // the next item moves up under the finger, and a double tap must not take it too
};

// The player's finger: a tap on a place or a customer adds a stop to the heroine's route.
class BoutiqueTouch : public Component {
public:
    Ref<Heroine> heroine;

    void enabled() override;
    void disabled() override;
    static void describe(Type<BoutiqueTouch>& type) { type.field("heroine", &BoutiqueTouch::heroine); }

private:
    void follow();
};
}  // namespace boutique
