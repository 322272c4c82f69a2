/*
 * Works out from the recipes on the counter how a wanted set of foods can be made. The constructor
 * lists each recipe as a way and spreads what can come along from one utensil to the next; later
 * questions search those ways backwards, from the dish through its portions to things that need no
 * input. Answers of waysTo() are remembered and point into ways, so that list must not change
 * after construction.
 */
#include "devtools/robot/cookbook.h"

#include "engine/scene/world.h"
#include "stall/engine/counter/pantry.h"

// The first food of a portion says what it is; the others come along.
static bool yields(const Cookbook::Way& way, const Foods& portion) {
    // With gives {patty} and along {cheese}, the portion {patty, cheese} passes, but {cheese,
    // patty} doesn't, as its first food differs.
    return way.recipe.dish.empty() && way.gives[0] == portion[0] && isWithin(way.gives, portion) &&
           isWithin(without(portion, way.gives), way.along);
}

Cookbook::Cookbook() {
    for (auto* part : World::the().all<CounterPart>())
        for (auto& recipe : part->recipes()) ways.push_back({part, recipe, recipe.result(), recipe.extras});
    for (int round = 0; round < longestChain; ++round)
        for (auto& way : ways)
            for (auto& before : ways) {
                // The check for empty gives has to come before reaches(), which may throw on a way
                // that gives nothing.
                if (way.recipe.from.empty() || before.gives.empty() || before.gives[0] != way.recipe.from[0]) continue;
                if (!reaches(before, *way.part)) continue;
                for (auto& food : together(without(before.gives, {before.gives[0]}), before.along))
                    if (!has(way.along, food)) way.along.push_back(food);
            }
}

bool Cookbook::reaches(const Way& way, const CounterPart& target) {
    auto fed = way.part->tapsInto();
    return fed.empty() ? target.takesByDrop(way.gives.at(0)) : std::ranges::count(fed, &target) > 0;
}

std::vector<Foods> Cookbook::inputsOf(const Way& way, const Foods& portion) {
    std::vector<Foods> inputs;
    for (auto& food : way.recipe.from) inputs.push_back({food});
    // From {raw}, giving {cooked} with the extra salt, the portion {cooked, salt, sauce} needs
    // {raw, sauce} and {salt}: sauce is no extra, so it must have come along with the first input.
    for (auto& food : without(portion, way.gives))
        if (has(way.recipe.extras, food))
            inputs.push_back({food});
        else
            inputs.at(0).push_back(food);
    return inputs;
}

bool Cookbook::canHave(const Way& way, const Foods& portion, int depth) const {
    // The depth limit also ends circles of recipes that feed each other.
    if (depth > longestChain || !yields(way, portion)) return false;
    return std::ranges::all_of(inputsOf(way, portion), [&](const Foods& input) {
        return std::ranges::any_of(ways, [&](const Way& before) {
            return yields(before, input) && reaches(before, *way.part) && canHave(before, input, depth + 1);
        });
    });
}

std::vector<const Cookbook::Way*> Cookbook::waysTo(const Foods& portion) const {
    auto [entry, isNew] = known.try_emplace(portion);
    if (isNew)
        for (auto& way : ways)
            if (canHave(way, portion, 0)) entry->second.push_back(&way);
    return entry->second;
}

bool Cookbook::canDrag(const Foods& portion) const {
    return std::ranges::any_of(waysTo(portion), [](const Way* way) { return way->part->tapsInto().empty(); });
}

std::optional<std::vector<Foods>> Cookbook::portionsFor(const Foods& there, const Foods& wanted) const {
    if (!isWithin(there, wanted)) return {};
    Foods missing = without(wanted, there);
    // Finished is an empty list, impossible is none; callers tell them apart.
    if (missing.empty()) return std::vector<Foods>{};
    for (auto& food : missing) {
        if (!Pantry::foods().fits(Pantry::foods().dishOf(wanted), there, food)) continue;
        std::set<Foods, std::greater<>> portions;  // with all that can come along first
        for (auto& way : ways) {
            if (!way.recipe.dish.empty() || way.gives[0] != food || !isWithin(way.gives, missing)) continue;
            Foods full = way.gives;
            for (auto& other : without(missing, way.gives))
                if (has(way.along, other) && !has(full, other)) full.push_back(other);
            // The set tries {patty, cheese} before {patty}, as the longer of two lists with the
            // same start is the greater one. The short one remains for when the rest can't be
            // completed.
            portions.insert({full, way.gives});
        }
        for (auto& portion : portions)
            if (auto rest = canDrag(portion) ? portionsFor(together(there, portion), wanted) : std::nullopt) {
                rest->insert(rest->begin(), portion);
                return rest;
            }
    }
    return {};
}

std::vector<Cookbook::Assembly> Cookbook::assembliesOf(const Foods& wanted) const {
    std::vector<Assembly> found;
    for (auto& way : ways)
        if (way.recipe.dish == Pantry::foods().dishOf(wanted))
            if (auto portions = portionsFor(way.gives, wanted)) found.push_back({&way, *portions});
    return found;
}

bool Cookbook::canMake(const Foods& wanted) const {
    return Pantry::foods().dishOf(wanted) == "hand" ? canDrag(wanted) : !assembliesOf(wanted).empty();
}
