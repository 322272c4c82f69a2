#pragma once

#include "engine/core/clock.h"
#include "tables/food.h"

// With these foods a thing on the counter gives that food.
struct Recipe {
    Foods from;    // what must come into it; none: it has enough by itself
    Foods extras;  // what may come in after that; each stays with the result as a food of its own
    // What comes out; none: the first food, cooked. Then only its basket puts that in: one to be dropped is cooked
    // already.
    Foods gives;
    bool anyOrder = false;  // else the foods come as they are listed
    bool folds = false;     // takes one more tap when it is done
    std::string dish;       // it gives a plate, bowl or glass that holds the result

    // For utensils.
    std::string drawing;               // over the utensil; with -raw, -done, -burnt or -folded, where there are such
    std::vector<std::string> counted;  // instead: the drawings of one portion, two portions...
    std::vector<std::string> time;     // rows of the cooking times, if not the utensil's own
    Seconds again = 0;                 // what is added late makes done food cook that much longer
    bool staysDone = false;            // meanwhile it can be taken, if it was done already

    Origin written;

    Foods result() const { return gives.empty() && !from.empty() ? Foods{from[0]} : gives; }
    bool isMetBy(const Foods& inside) const {
        return isWithin(from, inside) && isWithin(without(inside, from), extras);
    }
    bool takesNext(const Foods& inside, const std::string& food) const;
    static void describe(Type<Recipe>& type);
};
