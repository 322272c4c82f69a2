#pragma once

#include "stall/engine/counter/counter_part.h"

// All that the things on the counter say they can give, and the ways back from an order to the baskets.
class Cookbook {
public:
    // A thing with one of its recipes.
    struct Way {
        CounterPart* part;
        Recipe recipe;
        Foods gives;
        Foods along;  // may come with that: its extras, and what its first food brings
    };
    // A dish as it is taken, and the portions that go onto it, in an order in which it takes them.
    struct Assembly {
        const Way* dish;
        std::vector<Foods> portions;
    };

    Cookbook();  // of the counter as it stands now

    std::vector<const Way*> waysTo(const Foods& portion) const;  // whose own foods can be had too
    // What has to go into the thing for that portion, in order.
    static std::vector<Foods> inputsOf(const Way& way, const Foods& portion);
    static bool reaches(const Way& way, const CounterPart& target);

    // None: the dish can't become what is wanted.
    std::optional<std::vector<Foods>> portionsFor(const Foods& there, const Foods& wanted) const;
    std::vector<Assembly> assembliesOf(const Foods& wanted) const;
    bool canMake(const Foods& wanted) const;

private:
    static constexpr int longestChain = 4;  // of utensils from basket to plate
    bool canHave(const Way& way, const Foods& portion, int depth) const;
    bool canDrag(const Foods& portion) const;

    std::vector<Way> ways;
    mutable std::map<Foods, std::vector<const Way*>> known;
};
