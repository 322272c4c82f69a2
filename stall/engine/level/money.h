#pragma once

#include "engine/core/event.h"
#include "stall/engine/cooking/counter_part.h"

// A pile of coins that a customer left at a seat, called "Money 1" to "Money 3" there. The seat stays taken until they
// are collected: by a tap, or when the level ends.
class Money : public CounterPart {
public:
    float totalMoney = 0;
    Event<> collectedEvent;
    Ref<Object> hint;  // shown when nobody touches them

    // seat 0: it is free already.
    static Money& leave(Vec2 place, float coins, int seat, bool many);

    void collectMoney();
    void tapped() override;
    void created() override { start(remind()); }
    static void describe(Type<Money>& type);

private:
    Routine remind();

    int currentSeat = 0;
    bool isCollected = false;
};
