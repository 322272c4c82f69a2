#pragma once

#include "engine/core/event.h"
#include "stall/engine/counter/counter_part.h"

// Its object shrinks away while coins fly from it to the level's counter. It pays nothing.
class CashEffect : public Component {
public:
    void play();
    static void describe(Type<CashEffect>& type) { type.method("Play", &CashEffect::play); }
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
