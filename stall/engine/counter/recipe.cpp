/*
 * Decides whether one more food may go into something under a recipe, and names the recipe's
 * fields for loading.
 */
#include "stall/engine/counter/recipe.h"

#include "engine/draw/atlas.h"

bool Recipe::takesNext(const Foods& inside, const std::string& food) const {
    Foods after = together(inside, {food});
    // With all of its foods in, only extras may follow.
    if (isMetBy(inside)) return isMetBy(after);
    if (!isWithin(after, from)) return false;
    // For a list a, b, c, adding b to a fits the first two; b on its own does not.
    return anyOrder || std::equal(after.begin(), after.end(), from.begin());
}

void Recipe::describe(Type<Recipe>& type) {
    type.field("from", &Recipe::from)
        .field("extras", &Recipe::extras)
        .field("gives", &Recipe::gives)
        .field("anyOrder", &Recipe::anyOrder)
        .field("folds", &Recipe::folds)
        .field("drawing", &Recipe::drawing)
        .field("counted", &Recipe::counted, {.missing = missingDrawing})
        .field("time", &Recipe::time)
        .field("again", &Recipe::again)
        .field("staysDone", &Recipe::staysDone);
}
