#pragma once

#include "engine/core/clock.h"
#include "tables/stalls.h"

#include <memory>
#include <optional>

// A tap on a thing, or a drag of it onto another one.
struct Act {
    std::string thing, onto;
};

class Play;
void perform(Play& play, const Act& act);

// Knows how one kind of stall is played, and sees no more than a person does. It is made for the level that is open.
class Player {
public:
    virtual ~Player() = default;

    // None: there is nothing to do but to wait. `pace` is the time from one act to the next.
    std::optional<Act> next(Seconds pace);

    virtual void checkLevel() = 0;                    // reports what can be asked for here, but not be done
    virtual std::vector<std::string> troubles() = 0;  // what is lost or doubled right now
    virtual float paidInPerson() const { return 0; }  // coins that troubles() saw change hands, not as a pile

protected:
    virtual std::optional<Act> think(Seconds pace) = 0;
};

std::unique_ptr<Player> playerOf(const Stall& stall);

// What the running tutorial's button or hand asks for.
std::optional<Act> tutorialAct();
