#pragma once

#include "engine/data/type.h"

// What guests may order, and how a stall's levels grow from it.

// A word of the orders ("Nasi Perang"): what it takes from the shop's items to make it, and what the guest gets then.
struct MenuWord {
    std::string name;
    std::vector<std::string> items;
    std::vector<std::string> foods;    // what must lie on the plate
    std::vector<std::string> oneOf;    // side words, of which the first one counts
    std::vector<std::string> options;  // side words, each of which counts
    std::string drink, drawing;        // "kopidrink" in a glass, and its picture
    static void describe(Type<MenuWord>&);
};

struct MenuOrder {
    std::string dish;
    std::vector<std::string> sides;
    int from = 1;  // first level that may ask for it
    bool drink = false;
    std::string lesson;       // the tutorial that begins when a guest first asks for it
    bool onlyTaught = false;  // ordered in that tutorial only
    static void describe(Type<MenuOrder>&);
};

// From this level on: how many things the guests order one after the other, and how many guests sit at once.
struct Crowd {
    int from = 1;
    std::vector<int> orders;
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

    static void describe(Type<LevelRule>&);
};
