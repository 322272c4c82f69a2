#pragma once

#include "stall/engine/counter/utensil.h"

// Nothing burns in a tutorial, nor while the boost against burning works. What the clock of done food does
// meanwhile.
enum class SparedClock {
    stopsForBoost,  // in a tutorial it counts on
    countsOn,       // so the food may burn as soon as that is over
    stops,
};
// When the flame burns.
enum class Flame {
    withFood,
    onceItCooks,  // not under a part of a recipe
    untilBurnt,
};
const Names& namesOf(SparedClock);
const Names& namesOf(Flame);

// A utensil that cooks one batch at a time: raw until the cooking time is over, then done, and burnt after 8 seconds
// more. When it is time, it shows the parts "steam", "smoke", "timer" and perhaps "flame" and "bubbles" of its
// object. Done food may also have a "burn bar", whose part "filling" grows until it burns, and a "scorch",
// which comes when it has been left for a moment.
class Cooker : public Utensil {
public:
    std::vector<std::string> time;  // rows of the table's cooking times, added up
    std::string burnItem;           // of the shop: done food waits that much longer
    std::vector<int> batch{1};      // portions at once, by the steps of its item
    std::string cookingSound;       // goes on while the food is raw
    bool soundsUntilEmpty = false;  // that sound goes on until the food is on a plate or in the bin
    std::string doneSound;          // instead of the usual call
    bool givesRaw = true;           // else the player has to wait until it is done
    bool burns = true;              // else it calls the player until the food is taken
    bool shakes = true;             // when the food is done
    bool isInstant = true;          // the boost for cooking works on it
    Flame flame = Flame::withFood;
    SparedClock spared = SparedClock::stopsForBoost;

    void update() override;
    void disabled() override { hum(false); }
    void used() override;
    void wasted() override { empty(); }  // with all that is left of the batch
    bool canBurn() const override;
    std::string problem() const;
    static void describe(Type<Cooker>& type);

protected:
    Doneness doneness() const override { return state; }
    int portionsInside() const override { return portions - (isOut() ? 1 : 0); }
    bool givesItRaw() const override { return current() ? givesRaw : givesUnfinished; }
    void offer() override;
    void filled() override;
    void emptied() override;
    void shown() override;

private:
    static constexpr Seconds warning = 3, untilNextCall = 4;
    void runClock();
    void change(Doneness now);
    void call();
    void showTimer();
    void showBurnBar() const;
    void setPart(const char* name, bool on) const;
    void hum(bool on);

    Doneness state = Doneness::raw;
    // Of the batch, what no dish has got yet. The bin empties the cooker but leaves this number: who serves one of two
    // eggs and throws the other away boils only one next time. That is Breakfast's rule, not a slip.
    int portions = 0;
    Seconds clock = 0, doneAt = 0, burntAt = 0;
    bool hasBegun = false, humming = false;
};
