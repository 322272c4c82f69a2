#pragma once

#include "tables/food.h"

// What guests may order, and how a stall's levels grow from it.

// A word of the orders ("Nasi Perang"), and what the guest gets for it. A food's own name is a word too, and takes any
// side.
struct MenuWord {
    std::string name;
    Foods foods;                       // what must lie on the plate, or be in the glass
    std::vector<std::string> oneOf;    // side words, of which the first one counts
    std::vector<std::string> options;  // side words, each of which counts
    bool readsOn = false;              // an unknown side word is passed over; else it also ends the order's sides
    Origin written;
    static void describe(Type<MenuWord>&);
};

struct MenuOrder {
    std::string dish;  // none: the sides alone
    std::vector<std::string> sides;
    int from = 1;             // first level that may ask for it
    bool drink = false;       // or anything else that guests want beside their dish
    std::string lesson;       // the tutorial that teaches it; its guest orders this
    bool onlyTaught = false;  // ordered in that tutorial only
    Origin written;
    static void describe(Type<MenuOrder>&);
};

// From this level on: how many things the guests order one after the other, and how many guests sit at once.
struct Crowd {
    int from = 1;
    std::vector<int> orders{1};
    int atOnce = 1;
    static void describe(Type<Crowd>&);
};

// How the levels grow. Two numbers are those of the first and the last level; the others lie evenly between.
struct LevelRule {
    int count = 30;
    Vec2 guests{5, 16};
    Vec2 interval{4, 2};                                         // seconds from guest to guest, waited twice
    Vec2 patience{60, 45};                                       // seconds
    float time = 30, timePerOrder = 9.5;                         // seconds
    float tip = 3;                                               // coins that a good player gets for each order
    Vec2 star1{0.6, 0.43}, star2{0.8, 0.63}, star3{0.95, 0.83};  // parts of what all orders bring with that tip
    Vec2 coins{12, 70}, experience{10, 39};                      // paid for the level itself
    int newestDishes = 8, newestDrinks = 5;                      // orders are taken from these
    std::vector<Crowd> crowd;
    Origin written;

    static void describe(Type<LevelRule>&);
};
