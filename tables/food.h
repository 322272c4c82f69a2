#pragma once

#include "engine/core/vec.h"
#include "engine/data/type.h"

// What a stall's player can hold and serve: assets/stalls/NAME-food.xml.

// Names of foods. Their order doesn't matter, but a food that is there twice counts twice.
using Foods = std::vector<std::string>;
bool has(const Foods& foods, const std::string& food);
bool isWithin(const Foods& part, const Foods& whole);
bool areSame(const Foods& some, const Foods& others);
Foods without(Foods whole, const Foods& part);
Foods together(Foods first, const Foods& second);
std::string listed(const Foods& foods);  // "nasilemak + sambal"

enum class Doneness { raw, done, burnt };

// Exactly these foods, and perhaps a drawing of them as a whole.
struct Combination {
    Foods foods;
    std::string drawing;
    std::string held;  // in the hand
    Origin written;
    static void describe(Type<Combination>&);
};
const Combination* findCombination(const std::vector<Combination>& among, const Foods& foods);

struct Food {
    std::string name;                 // on plates, in recipes and in orders
    std::vector<std::string> price;   // the rows of the table whose prices it brings
    std::vector<std::string> wasted;  // the rows whose prices are lost in the bin, if others
    bool freeInBin = false;

    // Where it may be put.
    std::string dish = "plate";     // or "bowl", "glass"; "hand": served as it is; "none": only a utensil takes it
    std::vector<std::string> kind;  // a dish takes one food of each kind, unless a <kind> allows more
    Foods needs;                    // one of these must lie on the dish first
    Foods notAfter;                 // none of these may
    std::vector<Combination> on;    // the dish must hold exactly the foods of one of these; none: it may hold any

    // How it looks.
    std::string drawing, raw, burnt;  // without a burnt one it is darkened
    std::string held;                 // alone in the hand, if it looks different there: the bottle, not the sauce
    std::string looksBy;  // an item of the shop: done, it looks better with each step, as a cup with its pot
    std::string top;      // closes a stack, above all else: the upper half of a bun
    Vec2 at;              // on the dish, in pixels of the reference screen, y down
    float scale = 1, rotation = 0;
    int order = 0;     // the greater one hides the other
    float height = 0;  // pixels by which it lifts the foods of greater order

    Origin written;
    static void describe(Type<Food>&);
};

// Foods that share the places of a dish, such as skewers.
struct FoodKind {
    struct Places {
        std::vector<Vec2> at;
        static void describe(Type<Places>&);
    };
    std::string name;
    int most = 1;
    bool equalOnes = false;      // the same food may lie there twice
    std::vector<Places> places;  // the first list that is long enough counts; each shifts the food from its own `at`
    static void describe(Type<FoodKind>&);
};

struct DishKind {
    std::string name;     // "plate"
    std::string drawing;  // empty; on the tray's later places NAME-2 to NAME-4, if there are such
    float inOrder = 1;    // its size in an order's bubble
    static void describe(Type<DishKind>&);
};

struct FoodTable {
    std::vector<Food> food;
    std::vector<FoodKind> kind;
    std::vector<DishKind> dish;
    std::vector<Combination> picture;  // shown instead of the foods' own drawings

    const Food* find(const std::string& name) const;        // nullptr: there is none
    const Food& operator[](const std::string& name) const;  // an unknown one is reported, and fits nowhere
    const std::string& dishOf(const Foods& foods) const { return (*this)[foods.at(0)].dish; }

    bool hasRoom(const Foods& there, const std::string& name) const;  // as far as kinds and doubles go
    bool fits(const std::string& dish, const Foods& there, const std::string& name) const;
    static void describe(Type<FoodTable>&);
};
