/*
 * Compares and combines lists of foods, and decides what may be laid on a dish. Lists are compared
 * by counting, so order is ignored but doubles matter. FoodTable::fits() brings the rules
 * together: it checks the dish, asks hasRoom() about kinds and doubles, and then applies the
 * food's own needs, notAfter and on. The describe() functions tie the fields to their names in the
 * data, with defaults and limits.
 */
#include "tables/food.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "engine/draw/atlas.h"

bool has(const Foods& foods, const std::string& food) { return std::ranges::find(foods, food) != foods.end(); }

bool isWithin(const Foods& part, const Foods& whole) {
    // {egg, egg} isn't within {egg, rice}, as 2 is more than 1. An empty part is within any list.
    auto isThere = [&](auto& food) { return std::ranges::count(part, food) <= std::ranges::count(whole, food); };
    return std::ranges::all_of(part, isThere);
}

// With equal sizes one direction is enough: if no food is more frequent in the first list, none
// can be rarer there either.
bool areSame(const Foods& some, const Foods& others) { return some.size() == others.size() && isWithin(some, others); }

// Each mention takes out one piece: {egg, egg, rice} without {egg} leaves {egg, rice}. A food that
// isn't there is skipped, and the caller's list stays as it was, since whole is a copy.
Foods without(Foods whole, const Foods& part) {
    for (auto& food : part)
        if (auto found = std::ranges::find(whole, food); found != whole.end()) whole.erase(found);
    return whole;
}

Foods together(Foods first, const Foods& second) {
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

std::string listed(const Foods& foods) {
    std::string list;
    for (auto& food : foods) list += (list.empty() ? "" : " + ") + food;
    return list;
}

const Combination* findCombination(const std::vector<Combination>& among, const Foods& foods) {
    auto found = std::ranges::find_if(among, [&](auto& one) { return areSame(one.foods, foods); });
    // The pointer leads into the caller's vector, so it must not be used after that vector has
    // changed or gone.
    return found == among.end() ? nullptr : &*found;
}

const Food* FoodTable::find(const std::string& name) const { return findNamed(food, name); }

const Food& FoodTable::operator[](const std::string& name) const {
    // Static, so that the returned reference is still valid after the call.
    static const Food unknown{.dish = "none"};
    if (auto* found = find(name)) return *found;
    report("this stall has no food \"" + name + "\"");
    return unknown;
}

bool FoodTable::hasRoom(const Foods& there, const std::string& name) const {
    bool mayBeTwice = false;
    for (auto& itsKind : (*this)[name].kind) {
        auto* rule = findNamed(kind, itsKind);
        auto alike = std::ranges::count_if(there, [&](auto& other) { return has((*this)[other].kind, itsKind); });
        // A kind without a rule has room for one. With most = 3 and two alike on the dish the food
        // still passes, but with three it is refused.
        if (alike >= (rule ? rule->most : 1)) return false;
        mayBeTwice |= rule && rule->equalOnes;
    }
    // One kind with equalOnes is enough to allow a double. A food without kinds skips the loop, so
    // it is refused only if the same food lies there already.
    return mayBeTwice || !has(there, name);
}

bool FoodTable::fits(const std::string& dishName, const Foods& there, const std::string& name) const {
    const Food& one = (*this)[name];
    auto isThere = [&](auto& other) { return has(there, other); };
    if (one.dish != dishName || !hasRoom(there, name)) return false;
    if (!one.needs.empty() && std::ranges::none_of(one.needs, isThere)) return false;
    if (std::ranges::any_of(one.notAfter, isThere)) return false;
    // What lies there is compared before the new food joins it, so a combination in `on` lists
    // only the foods beneath.
    return one.on.empty() || findCombination(one.on, there);
}

void Combination::describe(Type<Combination>& type) {
    type.field("foods", &Combination::foods)
        .field("drawing", &Combination::drawing, {.missing = missingDrawing})
        .field("held", &Combination::held, {.missing = missingDrawing});
}

void Food::describe(Type<Food>& type) {
    type.field("name", &Food::name, {.isName = true})
        .field("price", &Food::price)
        .field("wasted", &Food::wasted)
        .field("freeInBin", &Food::freeInBin)
        .field("dish", &Food::dish, {.needed = true})
        .field("kind", &Food::kind)
        .field("needs", &Food::needs)
        .field("notAfter", &Food::notAfter)
        .field("on", &Food::on)
        .field("drawing", &Food::drawing, {.needed = true, .missing = missingDrawing})
        .field("raw", &Food::raw, {.missing = missingDrawing})
        .field("burnt", &Food::burnt, {.missing = missingDrawing})
        .field("held", &Food::held, {.missing = missingDrawing})
        .field("looksBy", &Food::looksBy)
        .field("top", &Food::top, {.missing = missingDrawing})
        .field("at", &Food::at)
        .field("scale", &Food::scale, {.needed = true})
        .field("rotation", &Food::rotation)
        .field("order", &Food::order)
        .field("height", &Food::height);
}

void FoodKind::Places::describe(Type<Places>& type) { type.field("at", &Places::at); }

// The least value of 1 for "most" matters to hasRoom(): with 0, even an empty dish would refuse
// the kind, since 0 >= 0 holds.
void FoodKind::describe(Type<FoodKind>& type) {
    type.field("name", &FoodKind::name, {.isName = true})
        .field("most", &FoodKind::most, {.least = 1})
        .field("equalOnes", &FoodKind::equalOnes)
        .field("places", &FoodKind::places);
}

void DishKind::describe(Type<DishKind>& type) {
    type.field("name", &DishKind::name, {.isName = true})
        .field("drawing", &DishKind::drawing, {.missing = missingDrawing})
        .field("inOrder", &DishKind::inOrder);
}

void FoodTable::describe(Type<FoodTable>& type) {
    type.field("food", &FoodTable::food)
        .field("kind", &FoodTable::kind)
        .field("dish", &FoodTable::dish)
        .field("picture", &FoodTable::picture);
}
