#pragma once

#include "devtools/robot/player.h"
#include "stall/boutique/customer.h"

#include <deque>

// Plays the Boutique by taps. It sees the bubbles, the slots, the numbers on the places and what is dirty.
// The quicker a person is, the farther they plan ahead of the heroine.
class ShopAssistant : public Player {
public:
    void checkLevel() override;
    std::vector<std::string> troubles() override;
    float paidInPerson() const override { return takings; }

protected:
    std::optional<Act> think(Seconds pace) override;

private:
    void planErrand();
    void planOrder(const boutique::Customer& customer);
    bool planCleaning(bool onlyAskedFor);

    std::deque<std::string> errand;  // taps still to be made
    double lastSeenBusy = 0;         // the heroine, in game time
    float takings = 0;
    std::set<const boutique::Customer*> counted;  // in the takings, and still on their way out
};
