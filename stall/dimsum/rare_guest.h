#pragma once

#include "stall/engine/guests/arrivals.h"

namespace dimsum {

// At most once in a level, a rare guest comes beside those of the plan and orders what one of them does.
class TeaHouseArrivals : public EagerArrivals {
public:
    float rareChance = 0;  // from 0 to 1, tried for each guest

    void started() override;
    static void describe(Type<TeaHouseArrivals>& type);

protected:
    void sendNext() override;

private:
    bool rareMayCome = false;
};

// Wants a dessert from the start, and waits for it as long as for the rest. Leaves a gift for all of it, or nothing.
class RareGuest : public Guest {
public:
    static void describe(Type<RareGuest>& type) { type.base<Guest>(); }

protected:
    const std::vector<Look>& looks() const override;
    void sitDown() override;
    void dishServed() override;
    void showEarned(Rising, float, Vec2) const override {}  // no coin of it is ever paid
    bool isFinished() const override;
    void settle() override;
};

// Lets the finger open the GiftBehaviour of its object.
class GiftBox : public CounterPart {
public:
    bool tapped() override;
    Readiness readiness() const override { return isOpened ? Readiness::working : Readiness::needsTap; }
    static void describe(Type<GiftBox>& type) { type.base<CounterPart>(); }

private:
    bool isOpened = false;
};

}  // namespace dimsum
