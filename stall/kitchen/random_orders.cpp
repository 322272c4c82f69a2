#include "stall/kitchen/random_orders.h"

#include "engine/core/random.h"
#include "stall/kitchen/level_kitchen.h"

static constexpr int step = 15;  // that much rarer

void Possibilities::created() {
    if (!Instance) Instance = this;
}

int Possibilities::calculatePossibility(int count, std::vector<int>& weights) {
    count = std::clamp<int>(count, 0, weights.size());
    int sum = 0, reached = 0;
    for (int i = 0; i < count; ++i) sum += weights[i];
    int chosen = dice::whole(0, sum);
    for (int i = 0; i < count; ++i)
        if ((reached += weights[i]) > chosen) {
            weights[i] -= step;
            return i;
        }
    return 0;
}

void Possibilities::returnBackChance(int index, std::vector<int>& weights) { weights.at(index) += step; }

int DecideDishRandomly::draw(int count, std::vector<int>& weights) {
    auto before = weights;
    int index = Possibilities::calculatePossibility(count, weights);
    if (weights != before) drawn.emplace_back(&weights, index);
    return index;
}

void DecideDishRandomly::checkPossibilities() {
    for (auto& [weights, index] : drawn) Possibilities::returnBackChance(index, *weights);
    drawn.clear();
}

void DecideDishRandomly::addOption(DishType& dish, const char* side, int clicks, std::vector<int>& weights) {
    if (!canOrder() || draw(2, weights) == 0) return;
    dish.sideDish.push_back({side});
    currentClickTotal += clicks;
}

DishType DecideDishRandomly::decideDish() {
    static const char* const mains[] = {"", "Nasi Lemak", "Roti Prata", "Nasi Putih", "Kuey Teow", "Nasi Perang"};
    static const char* const drinks[] = {"Kopi", "Teh", "Sirap"};
    static const char* const curries[] = {"Dalca", "Kurma", "Kari", "Ayam"};

    Possibilities& odds = *Possibilities::Instance;
    int level = LevelKitchen::kitchenLevel();
    auto among = [level](std::initializer_list<int> levels) {
        return std::ranges::count_if(levels, [level](int from) { return from <= level; });
    };
    ++dishOrdered;

    int main = level < 2 ? 1 : draw(1 + among({0, 4, 6, 18, 22}), odds.chance);
    if (main == 0) {
        int kind = draw(1 + among({12, 20}), odds.chanceDrink),
            variant = draw(level < 17 ? 2 : 4, odds.chanceSideDrink);
        bool ice = variant % 2, milk = variant > 1;
        currentClickTotal += ice ? 2 : 1;
        std::string plain = kind == 2 ? "" : " O";
        return {drinks[kind] + (milk ? " Susu" : plain) + (ice ? " Ais" : ""), {}};
    }

    DishType dish{mains[main], {}};
    bool isRoti = main == 2, isKueyTeow = main == 4;
    currentClickTotal += isRoti || isKueyTeow ? 2 : 1;
    if (main == 1) {
        addOption(dish, "Timun", 1, odds.sidedishNasiLemak);
        addOption(dish, "Telur Rebus", 1, odds.sidedishNasiLemak);
        if (level > 13) addOption(dish, "Ayam", 2, odds.sidedishNasiLemak);
    } else if (!isKueyTeow) {
        auto& weights = isRoti ? odds.sidedishRoti : odds.sidedishNasiPutih;
        int known = isRoti ? 1 + among({6, 10}) : 1 + among({6, 10, 14});
        dish.sideDish.push_back({curries[draw(known, weights)]});
        currentClickTotal += 2;
        if (isRoti) addOption(dish, "Sambal", 1, weights);
        if (!isRoti && level >= 26) addOption(dish, "Telur Goreng", 2, weights);
        if (!isRoti && level >= 18) addOption(dish, "Sayur Kobis", 2, weights);
    }
    return dish;
}

void Possibilities::describe(Type<Possibilities>& type) {
    type.field("chance", &Possibilities::chance, "drink, nasi lemak, roti, white rice, kuey teow, brown rice")
        .field("chanceDrink", &Possibilities::chanceDrink, "kopi, teh, sirap")
        .field("chanceSideDrink", &Possibilities::chanceSideDrink, "plain, ice, milk, both")
        .field("sidedishNasiLemak", &Possibilities::sidedishNasiLemak, "no, yes")
        .field("sidedishNasiPutih", &Possibilities::sidedishNasiPutih, "dalca, kurma, kari, chicken")
        .field("sidedishRoti", &Possibilities::sidedishRoti, "dalca, kurma, kari");
}

void DecideDishRandomly::describe(Type<DecideDishRandomly>& type) {
    type.field("maxClick", &DecideDishRandomly::maxClick, "taps that all orders together may cost")
        .field("maxDishOrdered", &DecideDishRandomly::maxDishOrdered);
}
