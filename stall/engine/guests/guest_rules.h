#pragma once

#include "engine/core/clock.h"
#include "engine/data/type.h"

// What a stall's guests do in their own way.

enum class Tipping {
    eachDish,  // by the patience left then; the boosts for profit multiply it
    once,      // by the patience left on leaving; nothing multiplies it
};
// When the seat of a guest who has got everything is free again.
enum class Freeing { onCollecting, onPaying };
// What a guest leaves who got only a part of the order.
enum class HalfServed {
    smallPile,  // without boosts; the seat is free at once
    pays,       // like any other guest
};
enum class DessertOpens {
    afterSeconds,    // up to `latest` after sitting down
    atPatience,      // once, when the patience left has fallen to a part between the two of `patience`
    eachImpatience,  // whenever the guest turns impatient, until it is served
};
enum class DessertPaid { withTheRest, whenServed };
const Names& namesOf(Tipping);
const Names& namesOf(Freeing);
const Names& namesOf(HalfServed);
const Names& namesOf(DessertOpens);
const Names& namesOf(DessertPaid);

// When guests want a dessert beside what they order.
struct DessertRule {
    std::string food;      // none: the stall has no dessert
    int from = 1;          // level
    int chance = 80;       // percent, tried for each thing ordered until it comes true
    int showChance = 100;  // percent of the wishes that are ever shown
    DessertOpens opens = DessertOpens::afterSeconds;
    int latest = 2;  // seconds
    Vec2 patience{0.5, 0.5};
    Seconds time = 8;  // then it is too late to serve it
    DessertPaid paid = DessertPaid::withTheRest;
    bool inTutorials = false;
    Origin written;
    static void describe(Type<DessertRule>& type);
};

struct GuestRules {
    Seconds patienceForDish = 10;  // given back for each thing served
    bool patienceIsCapped = true;  // never more than in the beginning
    Tipping tip = Tipping::eachDish;
    Freeing seatFree = Freeing::onCollecting;
    HalfServed halfServed = HalfServed::smallPile;
    Seconds atDoor = 0;     // with the seat taken, before walking in
    Seconds hopOut = 0.5f;  // each hop on the way out
    static void describe(Type<GuestRules>& type);
};

// Coins beside the price, by how much of the guest's own patience is left.
int tipFor(Seconds patienceLeft, Seconds fullPatience);
