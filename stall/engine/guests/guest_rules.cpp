/*
 * Reckons tips and makes the rules for guests and desserts readable from data. The namesOf
 * functions tie each choice to its written name, and the describe functions list the fields under
 * the names that data uses for them.
 */
#include "stall/engine/guests/guest_rules.h"

int tipFor(Seconds left, Seconds full) {
    // The limits belong to the higher tip: 30 of 60 seconds is exactly 50 percent and gives 3.
    // More than the full patience still gives 4, and none left gives 0.
    double percent = 100. * left / full;
    if (percent >= 80) return 4;
    if (percent >= 50) return 3;
    if (percent >= 20) return 2;
    return percent > 0 ? 1 : 0;
}

const Names& namesOf(Tipping) {
    // The numbers here and in the tables below equal the positions in the enums, so a reordered
    // enum needs its table changed too.
    static const Names names{{"eachDish", 0}, {"once", 1}};
    return names;
}

const Names& namesOf(Freeing) {
    static const Names names{{"onCollecting", 0}, {"onPaying", 1}};
    return names;
}

const Names& namesOf(HalfServed) {
    static const Names names{{"smallPile", 0}, {"pays", 1}};
    return names;
}

const Names& namesOf(DessertOpens) {
    static const Names names{{"afterSeconds", 0}, {"atPatience", 1}, {"eachImpatience", 2}};
    return names;
}

const Names& namesOf(DessertPaid) {
    static const Names names{{"withTheRest", 0}, {"whenServed", 1}};
    return names;
}

void DessertRule::describe(Type<DessertRule>& type) {
    // Negative numbers are ruled out for the whole type, and from starts at 1 because
    // Guest::comeIn compares it with the level's index plus one.
    type.noNegatives()
        .field("food", &DessertRule::food)
        .field("from", &DessertRule::from, {.least = 1})
        .field("chance", &DessertRule::chance)
        .field("showChance", &DessertRule::showChance)
        .field("opens", &DessertRule::opens)
        .field("latest", &DessertRule::latest)
        .field("patience", &DessertRule::patience)
        .field("time", &DessertRule::time)
        .field("paid", &DessertRule::paid)
        .field("inTutorials", &DessertRule::inTutorials);
}

void GuestRules::describe(Type<GuestRules>& type) {
    // The tip, seatFree and halfServed fields are read by the names listed above, so renaming one
    // there changes what data has to say.
    type.noNegatives()
        .field("patienceForDish", &GuestRules::patienceForDish)
        .field("patienceIsCapped", &GuestRules::patienceIsCapped)
        .field("tip", &GuestRules::tip)
        .field("seatFree", &GuestRules::seatFree)
        .field("halfServed", &GuestRules::halfServed)
        .field("atDoor", &GuestRules::atDoor)
        .field("hopOut", &GuestRules::hopOut);
}
