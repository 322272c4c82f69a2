#pragma once

#include "engine/core/event.h"
#include "stall/engine/counter/counter_part.h"

// As soon as it is there, its object shrinks away while coins fly from it to the level's counter. It pays nothing.
class CashEffect : public Component {
public:
    void created() override;
    static void describe(Type<CashEffect>&) {}
};

// A pile of coins that a guest has left. It is collected by a tap, or when the level ends.
class Money : public CounterPart {
public:
    float totalMoney = 0;
    Event<> collectedEvent;
    Ref<Object> hint;  // shown when nobody touches them

    static Money& leave(Vec2 place, float coins, bool many);

    void collect();
    bool tapped() override;
    Readiness readiness() const override { return isCollected ? Readiness::working : Readiness::needsTap; }
    void created() override { start(remind()); }
    static void describe(Type<Money>& type);

private:
    Routine remind();

    bool isCollected = false;
};
