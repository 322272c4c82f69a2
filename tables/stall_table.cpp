/*
 * Builds a stall's rows of items, prices and levels from the few lines of its data, and answers
 * from them what things cost, how long they take, what guests order and what a level unlocks. read
 * fills the table, then runs makeItems, makeLevels and keepIn in that order: the star goals need
 * the price rows, and keepIn reaches only rows that exist. Finished tables are shared through one
 * map. What the player has bought is asked of the record behind save. A level is an index from 0,
 * while from counts from 1, hence the many level + 1.
 */
#include "tables/stall_table.h"

#include "engine/core/named.h"
#include "engine/core/numbers.h"
#include "engine/data/files.h"
#include "engine/data/xml.h"
#include "engine/draw/atlas.h"
#include "foundation/texts/localization_manager.h"
#include "tables/stalls.h"

#include <cmath>
#include <numeric>

void ItemLine::describe(Type<ItemLine>& type) {
    type.noNegatives()
        .field("name", &ItemLine::name, {.isName = true})
        .field("title", &ItemLine::title)
        .field("from", &ItemLine::from, {.least = 1})
        .field("category", &ItemLine::category)
        .field("improves", &ItemLine::improves)
        .field("price", &ItemLine::price)
        .field("start", &ItemLine::start)
        .field("benefit", &ItemLine::benefit)
        .field("searchingTime", &ItemLine::searchingTime)
        .field("secondBenefit", &ItemLine::secondBenefit)
        .field("cost", &ItemLine::cost, {.needed = true})
        .field("steps", &ItemLine::steps, {.least = 1})
        .field("drawings", &ItemLine::drawings, {.missing = missingDrawing})
        .field("brings", &ItemLine::brings)
        .field("second", &ItemLine::second)
        .field("onePerStep", &ItemLine::onePerStep)
        .field("changes", &ItemLine::changes);
}

void StepLine::describe(Type<StepLine>& type) {
    type.noNegatives()
        .field("coins", &StepLine::coins, {.needed = true})
        .field("gems", &StepLine::gems, {.needed = true})
        .field("both", &StepLine::both)
        .field("experience", &StepLine::experience)
        .field("playerLevel", &StepLine::playerLevel);
}

void StallTable::describe(Type<StallTable>& type) {
    // Price rows may stand in the file and are also added by makeItems; cooking rows come from the
    // file alone. Interior things are read as whole UpgradeItem rows, in which makeItems only
    // fills gaps.
    type.field("item", &StallTable::item)
        .field("step", &StallTable::step)
        .field("price", &StallTable::priceData)
        .field("cooking", &StallTable::maxCookTime)
        .field("interior", &StallTable::upgradeInteriorItem)
        .field("word", &StallTable::word)
        .field("order", &StallTable::order)
        .field("levels", &StallTable::levels)
        .field("shops", &StallTable::shops);
}

static std::map<std::string, StallTable>& tables() {
    // A map leaves its elements in place when others are added, so references given out by of and
    // here stay good as more stalls are read.
    static std::map<std::string, StallTable> all;
    return all;
}

StallTable& StallTable::of(const std::string& stall) {
    auto found = tables().find(stall);
    // A table handed in beforehand is found here, so read never runs for it.
    return found != tables().end() ? found->second : tables().emplace(stall, read(stall)).first->second;
}

void StallTable::forgetLevels() {
    for (auto& [stall, table] : tables()) table.setLevel(0);
}

StallTable& StallTable::here() { return of(stallHere().name); }

void StallTable::handIn(const std::string& stall, StallTable table) {
    // A table already there is assigned over at the same address, but pointers to its old rows and
    // orders don't outlive that.
    tables().insert_or_assign(stall, std::move(table));
}

StallTable StallTable::read(const std::string& name) {
    StallTable table;
    table.stall = &stallNamed(name);
    std::string file = "stalls/" + table.stall->file;
    readXml(file + ".xml", table);
    // The foods are optional, but must be in before makeLevels, which prices orders by them.
    if (std::filesystem::exists(assets::folder() / (file + "-food.xml"))) readXml(file + "-food.xml", table.foods);
    table.makeItems();
    table.makeLevels();
    table.keepIn(table.stall->save);
    return table;
}

void StallTable::keepIn(StallSave record) {
    // Each row gets the function, not the record, and calls it on each access. Rows added later
    // need another call, for their save starts as null.
    save = record;
    for (auto& row : upgradeItem) row.save = record;
    for (auto& row : upgradeInteriorItem) row.save = record;
    for (auto& row : priceData) row.save = record;
    for (auto& row : maxCookTime) row.save = record;
    for (auto& row : levelScoreData.levelScoring) row.save = record;
}

// The value that fits a level when the ends are those of the first and the last one.
static double between(Vec2 ends, int level, int count) {
    // With ends 60 and 45 and 30 levels, level 0 gives 60, level 10 gives 60 - 15 * 10 / 29 = 54.8
    // and level 29 gives 45. The max avoids a division by zero when there is only one level.
    return ends.x + (static_cast<double>(ends.y) - ends.x) * level / std::max(count - 1, 1);
}

void StallTable::makeItems() {
    for (auto& line : item) {
        if (line.title.empty()) line.title = line.name;
        if (line.improves == Improves::byCategory)
            line.improves = line.category == "Food" ? Improves::price : Improves::time;
        // An item that no level brings is priced like one of the first level, but isn't owned from
        // the start.
        int level = line.from.empty() ? 0 : line.from[0] - 1;
        UpgradeItem made{.descriptionName = line.title,
                         .name = line.name,
                         .category = line.category,
                         .improves = line.improves,
                         .start = line.start,
                         .from = level + 1,
                         ._searchingTime = line.searchingTime,
                         ._unlock = !line.from.empty() && level == 0,
                         .written = line.written};
        // The shorter one ends the list: 5 step lines and steps = 3 give 3 steps.
        for (std::size_t i = 0; i < std::min<std::size_t>(step.size(), line.steps); ++i) {
            UpgradeStat& stat = made.upgradeStat.emplace_back();
            // With coins from 100 to 400 and cost 0.5, a step costs 50 for an item of the first
            // level and 200 for one of the last.
            stat.price = roundHalfEven(between(step[i].coins, level, levels.count) * line.cost);
            stat.gems = step[i].gems;
            stat.both = step[i].both;
            if (!line.drawings.empty()) stat.sprite = line.drawings[std::min(i, line.drawings.size() - 1)];
            stat.benefit = line.benefit;
            stat.secondBenefit = line.secondBenefit;
            stat.exp = step[i].experience;
            // Cut off, not rounded: 4.9 asks for player level 4.
            stat.playerLevelNeeded = static_cast<int>(between(step[i].playerLevel, level, levels.count));
        }
        // The row goes by the title, since price and improve look it up under descriptionName.
        if (line.improves == Improves::price) priceData.push_back({.name = line.title, .originalPrice = line.price});
        upgradeItem.push_back(std::move(made));
    }
    for (auto& interior : upgradeInteriorItem) {
        if (interior.descriptionName.empty()) interior.descriptionName = interior.name;
        interior.category = "Interior";
        // Under sum, things of the dining room are owned at once unless locked; under band, none
        // starts unlocked.
        interior._unlock = shops.unlocking == Unlocking::sum && !interior.locked;
    }
}

// Of the items that a level has, before any upgrade.
float StallTable::meanPrice(int level) const {
    float sum = 0, count = 0;
    for (auto& line : item)
        if (!line.from.empty() && line.from[0] <= level + 1) {
            sum += line.price;
            ++count;
        }
    return count ? sum / count : 0;
}

void StallTable::makeLevels() {
    for (int level = 0; level < levels.count; ++level) {
        float worth = 0, orders = 0;
        std::size_t most = 0;
        // guests leaves nothing to chance, so the goals reckoned here fit the orders that a later
        // call for the same level gives.
        auto everyone = guests(level);
        for (auto& guest : everyone) {
            most = std::max(most, guest.size());
            orders += guest.size();
            for (auto* one : guest) worth += firstPrice(*one) + levels.tip;
        }
        if (order.empty()) {  // its guests choose among the items by chance, so it goes by what they choose on average
            auto& sizes = crowd(level).orders;
            most = std::ranges::max(sizes);
            // 0.f keeps the sum a float, so the mean isn't cut off: sizes {1, 2} and 6 guests give
            // 1.5 * 6 = 9 orders.
            orders = std::accumulate(sizes.begin(), sizes.end(), 0.f) / sizes.size() * everyone.size();
            worth = orders * meanPrice(level);
        }
        auto value = [&](Vec2 ends) { return between(ends, level, levels.count); };
        // Without the 0.001, a product a hair below a whole number would lose a coin in the cast:
        // 94.99999 would become 94, not 95.
        auto goal = [&](Vec2 part) { return static_cast<int>(value(part) * worth + 0.001); };
        // timeLevel is rounded to whole tens of seconds: with time 30 and timePerOrder 9.5, 21
        // orders give 229.5, which becomes 230.
        levelScoreData.levelScoring.push_back({
            .level = level + 1,
            .scoreStar1 = goal(levels.star1),
            .scoreStar2 = goal(levels.star2),
            .scoreStar3 = goal(levels.star3),
            .maxDishOrdered = static_cast<int>(most),
            .noOfCustomer = static_cast<int>(everyone.size()),
            .customerWaitTime = static_cast<float>(roundHalfEven(value(levels.patience))),
            .timeLevel = 10.f * roundHalfEven((levels.time + levels.timePerOrder * orders) / 10),
            .levelEXP = static_cast<int>(value(levels.experience)),
            .Money = static_cast<float>(roundHalfEven(value(levels.coins))),
            ._unlock = level == 0,
        });
    }
}

const Crowd& StallTable::crowd(int level) const {
    // Holds for levels before the first entry; static because a reference to it is returned.
    static const Crowd quiet{1, {1}, 1};
    const Crowd* now = &quiet;
    // No break here: each entry reached replaces the one before, which leaves the newest because
    // from rises.
    for (auto& one : levels.crowd)
        if (one.from <= level + 1) now = &one;
    return *now;
}

Seconds StallTable::interval(int level) const { return between(levels.interval, level, levels.count); }
int StallTable::guestsAtOnce(int level) const { return crowd(level).atOnce; }

// What a level's guests choose from, the newest first.
StallTable::Orders StallTable::newest(int level, bool drinks) const {
    Orders found;
    for (auto& one : order)
        if (one.drink == drinks && !one.onlyTaught && one.from <= level + 1) found.push_back(&one);
    // Sorted before the cut, so that the oldest fall away. Orders of the same level keep their
    // order in the file.
    std::ranges::stable_sort(found, std::greater{}, &MenuOrder::from);
    found.resize(std::min<std::size_t>(found.size(), drinks ? levels.newestDrinks : levels.newestDishes));
    return found;
}

// Goes through the choices in strides, so that guests after each other ask for different things, and all get a turn.
static const MenuOrder* choose(const StallTable::Orders& choices, int turn, int level) {
    int stride = choices.size() % 7 ? 7 : 11;  // one that doesn't divide their number
    // With 8 choices at level 2, turns 0, 1 and 2 take indexes 2, 1 and 0. The level shifts the
    // start, so that levels with the same choices begin differently. Choices must not be empty, or
    // the remainder would divide by zero.
    return choices[(stride * turn + level) % choices.size()];
}

// Somebody must order what the level brings: if nobody does, it takes the place of the oldest order of its kind.
static void askFor(const MenuOrder& news, std::vector<StallTable::Orders>& guests) {
    // Points at the place in a guest's list, not at the order, so that the last line can swap what
    // stands there. The lists mustn't grow meanwhile.
    const MenuOrder** oldest = nullptr;
    for (auto& guest : guests)
        for (auto& one : guest) {
            if (one == &news) return;
            // Only orders older than the news can give way, so two novelties of one level don't
            // push each other out. If none is older, nothing changes.
            if (one->drink == news.drink && one->from < (oldest ? (*oldest)->from : news.from)) oldest = &one;
        }
    if (oldest) *oldest = &news;
}

std::vector<StallTable::Orders> StallTable::guests(int level) const {
    constexpr std::size_t everyFourth = 4;  // of the guests who want one thing wants a drink
    Orders dishes = newest(level, false), drinks = newest(level, true);
    // The number of guests is cut off: 8.8 makes 8.
    std::vector<Orders> all(static_cast<int>(between(levels.guests, level, levels.count)));
    auto& sizes = crowd(level).orders;
    // Dishes and drinks count their turns apart, so that a drink doesn't make the dishes skip a
    // choice.
    int dishTurn = 0, drinkTurn = 0;
    for (std::size_t guest = 0; guest < all.size(); ++guest) {
        // The sizes go round: {1, 2} lets guests want 1, 2, 1, 2 and so on.
        int wanted = sizes[guest % sizes.size()];
        bool isOnlyThirsty = wanted == 1 && (guest + 1) % everyFourth == 0;
        for (int thing = 0; thing < wanted; ++thing) {
            // The second thing is a drink, and so is the only thing of guests 4, 8, 12. If there
            // are no drinks, a dish takes that place; if there are no dishes either, the guest's
            // list stays shorter than wanted.
            if (!drinks.empty() && (thing == 1 || isOnlyThirsty))
                all[guest].push_back(choose(drinks, drinkTurn++, level));
            else if (!dishes.empty())
                all[guest].push_back(choose(dishes, dishTurn++, level));
        }
    }
    // Comes last, since askFor swaps orders within finished lists and adds none. The pointers lead
    // into order, so they hold only while that vector stays unchanged.
    for (auto& one : order)
        if (one.from == level + 1 && !one.onlyTaught) askFor(one, all);
    return all;
}

int StallTable::lastWithNews(int level) const {
    int last = 0;
    for (auto& line : item)
        for (int from : line.from)
            if (from <= level + 1) last = std::max(last, from);
    return last;
}

std::vector<std::string> StallTable::unlockedAt(int level) const {
    int band = lastWithNews(level);
    // With items from 1, 3 and 6, level index 4 has band 3: band gives only the item from 3, sum
    // those from 1 and 3. An item with several levels in from is listed once.
    auto isDue = [&](int from) { return shops.unlocking == Unlocking::sum ? from <= band : from == band; };
    std::vector<std::string> names;
    for (auto& line : item)
        if (std::ranges::any_of(line.from, isDue)) names.push_back(line.name);
    return names;
}

std::optional<Foods> StallTable::foodsOf(const std::string& dish, const std::vector<std::string>& sides) const {
    // A word goes before a food of the same name, so a stall can give a food's name another
    // meaning.
    auto meaning = [this](const std::string& name) {
        if (auto* known = findNamed(word, name)) return known->foods;
        return foods.find(name) ? Foods{name} : Foods{};
    };
    Foods all = meaning(dish);
    if (all.empty() && !dish.empty()) return {};
    // Null when the dish is a plain food or left out; then the tests below let each side through.
    const MenuWord* main = findNamed(word, dish);
    bool hasOne = false;
    for (auto& side : sides) {
        bool isOne = main && has(main->oneOf, side);
        bool isUnknown = main && !isOne && !has(main->options, side);
        if (isUnknown && !main->readsOn) break;
        // exchange notes that a oneOf side has been taken and tells whether there was one before.
        // With oneOf {a, b} and options {c}, the sides a, b, c leave a and c. An unknown side gets
        // here only if readsOn is set.
        if (isUnknown || (isOne && std::exchange(hasOne, true))) continue;
        all = together(all, meaning(side));
    }
    if (all.empty()) return {};
    return all;
}

float StallTable::firstPrice(const MenuOrder& wanted) const {
    float sum = 0;
    // Takes originalPrice because makeLevels calls this before keepIn has given the rows their
    // save; price() would call a null function. An order without meaning costs 0.
    for (auto& name : foodsOf(wanted.dish, wanted.sides).value_or(Foods{}))
        if (auto* food = foods.find(name))
            for (auto& row : food->price)
                if (auto* found = findNamed(priceData, row)) sum += found->originalPrice;
    return sum;
}

float StallTable::benefitOf(const std::string& row) const {
    auto its = std::ranges::find(upgradeItem, row, &UpgradeItem::descriptionName);
    return its == upgradeItem.end() ? 0 : its->benefit();
}

float StallTable::price(const std::string& row) const {
    auto* found = findNamed(priceData, row);
    if (!found) return 0;
    // Stored prices already hold the bought steps, as improve adds them there, so adding benefitOf
    // would count them twice. Otherwise a price of 10 with two steps of 1 makes 12.
    return shops.values == Values::stored ? found->price() : found->originalPrice + benefitOf(row);
}

Seconds StallTable::time(const std::vector<std::string>& rows) const {
    Seconds sum = 0;
    for (auto& row : rows)
        if (auto* found = findNamed(maxCookTime, row))
            sum += shops.values == Values::stored ? found->maxTime() : found->_maxTime - benefitOf(row);
    return sum;
}

int StallTable::steps(const std::string& name) const {
    auto* found = findNamed(upgradeItem, name);
    return found ? found->level() : 0;
}

float StallTable::value(const UpgradeItem& one) const {
    if (one.improves == Improves::price) return price(one.descriptionName);
    if (one.improves == Improves::time) return time({one.descriptionName});
    // makeItems has resolved byCategory, so for its items this is the burn time or the amount,
    // which have no rows of their own.
    return one.start + one.benefit();
}

void StallTable::improve(const UpgradeItem& one) const {
    // The old level is the index of the step being bought, and the raised one goes straight into
    // the player's file. There must be a next step, or at throws; nextStep tells beforehand.
    float benefit = one.upgradeStat.at(one.level()++).benefit;
    // Under ofSteps the raised level is enough, since price and time add up the steps anew.
    if (shops.values != Values::stored) return;
    if (auto* row = findNamed(priceData, one.descriptionName)) row->price() += benefit;
    if (auto* row = findNamed(maxCookTime, one.descriptionName)) row->maxTime() -= benefit;
    ++save().numberupgradeItem;
}

Seconds StallTable::morePatience() const {
    Seconds more = 0;
    for (auto& thing : upgradeInteriorItem)
        for (int step = std::max(thing.level() - shops.patienceSteps, 0); step < thing.level(); ++step)
            if (thing.givesPatience()) more += thing.upgradeStat[step].benefit;
    return more;
}

std::string StallTable::textKey(const std::string& thing) const {
    std::string own = stall->file + "/" + thing;
    // English alone decides whether the stall has a text of its own.
    return LocalizationManager::hasKey(own, "English") ? own : thing;
}

// Asks the other stall's save function directly, so its StallTable need not have been read.
StallRecord& StallTable::timers() const { return shops.timersIn.empty() ? save() : stallNamed(shops.timersIn).save(); }
