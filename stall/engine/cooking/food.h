#pragma once

#include "engine/core/vec.h"
#include "engine/data/type.h"

enum class Doneness { raw, done, burnt };

// What the player does here may be what a tutorial waits for.
struct TutorialStep {
    std::string key;   // "DraggingTutorial": how far the player has come
    int from = 0;      // goes on to the next number
    std::string name;  // "dragging"

    bool isReached() const;  // also true without a key
    bool done() const;       // false: a tutorial that is elsewhere doesn't care
    static void describe(Type<TutorialStep>&);
};

// Something that can be held and put on a plate, a line of assets/stalls/kitchen-food.xml.
struct Food {
    std::string name;            // on plates and in orders: "nasilemak"
    std::string price;           // whose price it has: "Nasi Lemak"; none: it doesn't go on plates
    std::string wasted;          // whose price is lost in the bin, if another one
    std::string dish = "plate";  // or "bowl": what it is served on; "hand": on nothing
    std::string kind;            // a dish takes one of each kind: "rice", "curry"
    std::string needs;           // a food that must lie on the dish first
    std::string drawing, raw, burnt;
    std::string held;  // in the hand, if it looks different there: the bottle, not the sauce
    Vec2 at;           // on the plate, in pixels of the reference screen, y down
    float scale = 1;
    int order = 0;                   // on the plate; the greater one hides the other
    std::vector<TutorialStep> step;  // done by putting it where it belongs

    const std::string& inHand(Doneness doneness) const;
    // Shows it on a plate, be it on the tray or in an order.
    Object& layOn(Object& plate) const;
    std::string problem() const;
    static void describe(Type<Food>&);
};

struct Foods {
    std::vector<Food> food;

    static Foods read(const std::string& stall);  // mistakes in the file are reported
    const Food* find(const std::string& name) const;
    static void describe(Type<Foods>&);
};
