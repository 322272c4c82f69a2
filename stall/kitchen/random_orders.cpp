/*
 * Makes up what each guest orders, by weighted draws, just before the guest is sent.
 * RandomArrivals asks for an order, and decideOrder adds dishes until the limit of dishes or taps
 * is reached. A drawn choice loses weight and is noted in drawn, which makes repeats rarer within
 * one order. checkPossibilities gives the weights back before the next guest's order, so they
 * don't drift over a level.
 */
#include "stall/kitchen/random_orders.h"

#include "engine/core/random.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"

namespace kitchen {
static constexpr int step = 15;  // what a choice loses of its weight when it is drawn

// Only the first count weights take part. With 40, 30, 30 and a drawn 55, the running sum passes
// it at 70, so index 1 is chosen and its weight falls to 15.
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
    // Reached when no sum passes the number, as with a count of 0; no weight is lowered then.
    return 0;
}

void Possibilities::returnBackChance(int index, std::vector<int>& weights) { weights.at(index) += step; }

int RandomOrders::draw(int count, std::vector<int>& weights) {
    auto before = weights;
    int index = Possibilities::calculatePossibility(count, weights);
    // Index 0 can also mean that nothing was chosen, so the weights are compared: only a real loss
    // may be given back later. The list is kept by address and has to outlive drawn.
    if (weights != before) drawn.emplace_back(&weights, index);
    return index;
}

bool RandomOrders::canOrder() const {
    // The total may equal maxClick and still allow one more dish, so an order can end above the
    // limit. With onXML only the number of dishes counts.
    return dishOrdered < maxDishOrdered && (GUIManager::the().onXML || currentClickTotal <= maxClick);
}

void RandomOrders::checkPossibilities() {
    for (auto& [weights, index] : drawn) Possibilities::returnBackChance(index, *weights);
    drawn.clear();
}

void RandomOrders::addOption(DishType& dish, const char* side, int clicks, std::vector<int>& weights) {
    // The two weights stand for no and yes, so index 0 leaves the side out.
    if (!canOrder() || draw(2, weights) == 0) return;
    dish.sideDish.push_back(side);
    currentClickTotal += clicks;
}

static int level() { return StallTable::of("Kitchen").level(); }

// How many of these level indexes have been reached.
static int among(std::initializer_list<int> levels) {
    // At level index 6, the list 0, 4, 6, 18, 22 gives 3. Callers add 1 for the choice that is
    // there from the start.
    return std::ranges::count_if(levels, [](int from) { return from <= level(); });
}

// A tutorial that nobody has begun yet forces its dish in the levels that bring it.
std::optional<DishType> RandomOrders::taughtDish() {
    const StallTable& table = StallTable::of("Kitchen");
    for (auto& order : table.order) {
        auto* tutorial = order.from == table.lastWithNews(level()) ? Tutorial::find(order.lesson) : nullptr;
        if (!tutorial || GameDataPlayerPrefs::hasKey(tutorial->key)) continue;
        // Written as soon as the dish is forced, so the next call passes this tutorial by. Having
        // the key is what counts, not its value.
        GameDataPlayerPrefs::setInt(tutorial->key, 1);
        TutorialCore::begin(tutorial->name);
        return DishType{order.dish, order.sides};
    }
    return {};
}

DishType RandomOrders::decideDrink() {
    static const char* const drinks[] = {"Kopi", "Teh", "Sirap"};
    Possibilities& odds = *Possibilities::the();
    int kind = draw(1 + among({12, 20}), odds.chanceDrink);
    int variant = draw(level() < 17 ? 2 : 4, odds.chanceSideDrink);
    // The variants 0 to 3 are plain, ice, milk and both; below level index 17 only the first two
    // are drawn.
    bool ice = variant % 2, milk = variant > 1;
    currentClickTotal += ice ? 2 : 1;
    std::string plain = kind == 2 ? "" : " O";
    // Kind 1 with variant 3 reads "Teh Susu Ais", kind 0 with variant 1 "Kopi O Ais", and kind 2
    // with variant 0 just "Sirap", which never gets the " O".
    return {drinks[kind] + (milk ? " Susu" : plain) + (ice ? " Ais" : ""), {}};
}

std::vector<DishType> RandomOrders::decideOrder() {
    resetOrder();
    std::vector<DishType> order;
    while (canOrder() && !(TutorialCore::tutorial && !order.empty())) order.push_back(decideDish());
    return order;
}

DishType RandomOrders::decideDish() {
    static const char* const mains[] = {"", "Nasi Lemak", "Roti Prata", "Nasi Putih", "Kuey Teow", "Nasi Perang"};
    static const int tapsOfMains[] = {0, 2, 2, 1, 4, 1};  // with the sambal or cabbage that always comes along
    static const char* const curries[] = {"Dalca", "Kurma", "Kari", "Ayam"};

    // Counted before the kind is known, so taught dishes and drinks use up the limit too.
    ++dishOrdered;
    if (auto taught = taughtDish()) return *taught;
    Possibilities& odds = *Possibilities::the();
    // The first two levels serve only nasi lemak. At level index 5 two of the listed levels are
    // reached, so the draw is among drink, nasi lemak and roti.
    int main = level() < 2 ? 1 : draw(1 + among({0, 4, 6, 18, 22}), odds.chance);
    if (main == 0) return decideDrink();

    DishType dish{mains[main], {}};
    bool isRoti = main == 2, isKueyTeow = main == 4;
    currentClickTotal += tapsOfMains[main];
    if (main == 1) {
        addOption(dish, "Timun", 1, odds.sidedishNasiLemak);
        addOption(dish, "Telur Rebus", 1, odds.sidedishNasiLemak);
        if (level() > 13) addOption(dish, "Ayam", 2, odds.sidedishNasiLemak);
    } else if (!isKueyTeow) {
        auto& weights = isRoti ? odds.sidedishRoti : odds.sidedishNasiPutih;
        // Roti stops at three curries; rice gets "Ayam" as a fourth from level index 14.
        int known = isRoti ? 1 + among({6, 10}) : 1 + among({6, 10, 14});
        dish.sideDish.push_back(curries[draw(known, weights)]);
        // The curry isn't optional, so its taps are added without asking canOrder. The extras
        // below do ask, and are left out once the total is above the limit.
        currentClickTotal += 2;
        if (isRoti) addOption(dish, "Sambal", 1, weights);
        if (!isRoti && level() >= 26) addOption(dish, "Telur Goreng", 2, weights);
        if (!isRoti && level() >= 18) addOption(dish, "Sayur Kobis", 2, weights);
    }
    return dish;
}

void RandomArrivals::sendNext() {
    if (!RunningLevel::the()->lesson) {  // else the tutorial says what is ordered
        auto& chooser = *object().get<RandomOrders>();
        chooser.checkPossibilities();
        // Written into the plan before the base class sends the guest with that index.
        plan.at(sent).dishType = chooser.decideOrder();
    }
    PlannedArrivals::sendNext();
}

void Possibilities::describe(Type<Possibilities>& type) {
    type.field("chance", &Possibilities::chance, "drink, nasi lemak, roti, white rice, kuey teow, brown rice")
        .field("chanceDrink", &Possibilities::chanceDrink, "kopi, teh, sirap")
        .field("chanceSideDrink", &Possibilities::chanceSideDrink, "plain, ice, milk, both")
        .field("sidedishNasiLemak", &Possibilities::sidedishNasiLemak, "no, yes")
        .field("sidedishNasiPutih", &Possibilities::sidedishNasiPutih, "dalca, kurma, kari, chicken")
        .field("sidedishRoti", &Possibilities::sidedishRoti, "dalca, kurma, kari");
}

void RandomOrders::describe(Type<RandomOrders>& type) {
    type.field("maxClick", &RandomOrders::maxClick, "taps that all orders together may cost")
        .field("maxDishOrdered", &RandomOrders::maxDishOrdered);
}
}  // namespace kitchen
