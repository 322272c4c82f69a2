#pragma once

#include "engine/draw/sprite.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/level/level_result.h"

namespace carnival {
// Sets up the table and the counter of the event's stall, before the level reads them. A level that can't begin leads
// back to the list.
class CarnivalSetUp : public Component {
public:
    Ref<Sprite> background;  // for an event that brings a view of its own

    void created() override;
    static void describe(Type<CarnivalSetUp>& type) { type.field("background", &CarnivalSetUp::background); }

private:
    Routine leave();
};

// Sends the guests of the event's plan.
class CarnivalArrivals : public PacedArrivals {
public:
    std::vector<Look> looks;  // those of the played stall, and of one that visits in this level

    void prepare() override;
    static void describe(Type<CarnivalArrivals>& type) { type.base<PacedArrivals>(); }

protected:
    void sendNext() override { seat("carnival/guest", plan.at(sent++).dishType); }
};

class CarnivalGuest : public Guest {
public:
    static void describe(Type<CarnivalGuest>& type) { type.base<Guest>(); }

protected:
    const std::vector<Look>& looks() const override;
};

// Keeps nothing: the coins of a won level go to the leaderboard.
class CarnivalResult : public LevelResult {
public:
    static void describe(Type<CarnivalResult>& type) { type.base<LevelResult>(); }

    int coins() const { return score; }
    int starsEarned() const { return starsWon; }

protected:
    void keepResult() override;
    void continueGame() override;
};
}  // namespace carnival
