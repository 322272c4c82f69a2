#pragma once

#include "stall/engine/guests/dish_plan.h"
#include "stall/engine/guests/guest.h"
#include "stall/engine/guests/seats.h"
#include "stall/engine/level/running_level.h"

// Sends the guests of a plan to the seats. The kinds below differ in when the next one comes.
class SeatedArrivals : public Arrivals {
public:
    GuestRules guests;
    DessertRule dessert;
    DishPlan plan;

    Seats& seats() const { return *object().get<Seats>(); }
    void prepare() override;
    int toCome() const override;

    // Guests tell these.
    void guestSatDown();
    void guestGotUp(bool freedSeat, Seconds untilGone);
    void collected(const Object& left);  // coins or a gift, which may have held a seat

    static void describe(Type<SeatedArrivals>& type);

protected:
    static constexpr int secondChanceGuests = 5;

    bool isDue() const;  // somebody is still to come, and there is time
    virtual bool hasRoom() const;
    Seconds interval() const;  // of the guest who was sent last
    virtual void sendNext();
    void seat(const std::string& guestTemplate, const std::vector<DishType>& order);

    virtual void afterSitting() {}
    virtual void afterGettingUp(bool, Seconds) {}
    virtual void afterCollecting() {}

    int sent = 0;     // entries of the plan
    int present = 0;  // without those on their way out
    int walkingIn = 0;

private:
    std::string lesson;  // begins when the next guest has sat down
};

// One after the other: when there is room, the interval is waited, a guest comes, and it is waited again.
// A second chance brings the last five guests once more.
class PlannedArrivals : public SeatedArrivals {
public:
    Routine send() override;
    void planMore() override;
    static void describe(Type<PlannedArrivals>& type) { type.base<SeatedArrivals>(); }
};

// The next guest is asked for whenever something has changed at the seats, and comes at once if there is room.
// A second chance brings the first five guests once more.
class EagerArrivals : public SeatedArrivals {
public:
    Routine send() override;
    void planMore() override;
    static void describe(Type<EagerArrivals>& type) { type.base<SeatedArrivals>(); }

protected:
    void ask();
    void afterSitting() override;
    void afterGettingUp(bool freedSeat, Seconds untilGone) override;
    void afterCollecting() override { ask(); }
};

// The same, but the next guest comes only after an interval; changes at the seats during one don't begin another. The
// plan's entry of the guest who was sent last says how many may be there at once. The level ends when the last guest
// has walked out, or when the coins left on the seat are collected.
class PacedArrivals : public EagerArrivals {
public:
    Routine send() override;
    static void describe(Type<PacedArrivals>& type) { type.base<EagerArrivals>(); }

protected:
    void afterSitting() override;
    bool hasRoom() const override;
    void afterGettingUp(bool, Seconds untilGone) override;
    void afterCollecting() override;

private:
    Routine coolDown(Seconds delay);
    bool isCooling = false;
    double goneAt = 0;  // game time; of the guest who got up last
};
