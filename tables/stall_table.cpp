#include "tables/stall_table.h"

#include "engine/core/named.h"
#include "engine/core/numbers.h"
#include "engine/data/xml.h"
#include "tables/stalls.h"

#include <cmath>

void ItemLine::describe(Type<ItemLine>& type) {
    type.field("name", &ItemLine::name)
        .field("title", &ItemLine::title)
        .field("from", &ItemLine::from)
        .field("category", &ItemLine::category)
        .field("price", &ItemLine::price)
        .field("benefit", &ItemLine::benefit)
        .field("cost", &ItemLine::cost)
        .field("drawings", &ItemLine::drawings)
        .field("brings", &ItemLine::brings)
        .field("second", &ItemLine::second)
        .field("changes", &ItemLine::changes);
}

void StepLine::describe(Type<StepLine>& type) {
    type.field("coins", &StepLine::coins)
        .field("gems", &StepLine::gems)
        .field("experience", &StepLine::experience)
        .field("playerLevel", &StepLine::playerLevel);
}

void StallTable::describe(Type<StallTable>& type) {
    type.field("item", &StallTable::item)
        .field("step", &StallTable::step)
        .field("cooking", &StallTable::maxCookTime)
        .field("interior", &StallTable::upgradeInteriorItem)
        .field("word", &StallTable::word)
        .field("order", &StallTable::order)
        .field("levels", &StallTable::levels)
        .field("shops", &StallTable::shops);
}

static std::map<std::string, StallTable>& tables() {
    static std::map<std::string, StallTable> all;
    return all;
}

StallTable& StallTable::of(const std::string& stall) {
    auto found = tables().find(stall);
    return found != tables().end() ? found->second : tables().emplace(stall, read(stall)).first->second;
}

void StallTable::forgetLevels() {
    for (auto& [stall, table] : tables()) table.setLevel(0);
}

StallTable& StallTable::here() { return of(stallHere().name); }

StallTable StallTable::read(const std::string& stall) {
    StallTable table;
    std::string file = "stalls/" + stall + ".xml";
    std::ranges::transform(file, file.begin(), [](unsigned char letter) { return std::tolower(letter); });
    readXml(file, table);
    table.makeItems();
    table.makeLevels();
    table.save = stallNamed(stall).save;
    auto keep = [&](auto&... rows) { (std::ranges::for_each(rows, [&](auto& row) { row.save = table.save; }), ...); };
    keep(table.upgradeItem, table.upgradeInteriorItem, table.priceData, table.maxCookTime,
         table.levelScoreData.levelScoring);
    return table;
}

// The value that fits a level when the ends are those of the first and the last one.
static double between(Vec2 ends, int level, int count) {
    return ends.x + (static_cast<double>(ends.y) - ends.x) * level / std::max(count - 1, 1);
}

void StallTable::makeItems() {
    for (auto& line : item) {
        int level = line.from.empty() ? 0 : line.from[0] - 1;
        bool isFood = line.category == "Food";
        UpgradeItem made{
            .descriptionName = line.title, .name = line.name, .category = line.category, ._unlock = level == 0};
        for (std::size_t i = 0; i < step.size(); ++i) {
            UpgradeStat& stat = made.upgradeStat.emplace_back();
            stat.name = line.title;
            stat.price = roundHalfEven(between(step[i].coins, level, levels.count) * line.cost);
            stat.gems = step[i].gems;
            stat.description = isFood ? "Item Price" : "Preparation Time";
            if (!line.drawings.empty()) stat.sprite = line.drawings[std::min(i, line.drawings.size() - 1)];
            stat.benefit = line.benefit;
            stat.exp = step[i].experience;
            stat.playerLevelNeeded = static_cast<int>(between(step[i].playerLevel, level, levels.count));
        }
        if (isFood) priceData.push_back({.name = line.title, .originalPrice = line.price, ._price = line.price});
        upgradeItem.push_back(std::move(made));
    }
    for (auto& interior : upgradeInteriorItem) {
        interior.category = "Interior";
        for (auto& stat : interior.upgradeStat)
            stat.name = interior.descriptionName, stat.description = "Patience_Benefit";
    }
}

void StallTable::makeLevels() {
    for (int level = 0; level < levels.count; ++level) {
        float worth = 0, orders = 0;
        std::size_t most = 0;
        auto everyone = guests(level);
        for (auto& guest : everyone) {
            most = std::max(most, guest.size());
            orders += guest.size();
            for (auto* one : guest) worth += price(*one) + levels.tip;
        }
        auto value = [&](Vec2 ends) { return between(ends, level, levels.count); };
        auto goal = [&](Vec2 part) { return static_cast<int>(value(part) * worth + 0.001); };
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
    static const Crowd quiet{1, {1}, 1};
    const Crowd* now = &quiet;
    for (auto& one : levels.crowd)
        if (one.from <= level + 1) now = &one;
    return *now;
}

Seconds StallTable::interval(int level) const { return between(levels.interval, level, levels.count); }
int StallTable::guestsAtOnce(int level) const { return crowd(level).atOnce; }

// Guests ask for what is new most of all. The step of 7 mixes the order; it needs a number of choices that 7 doesn't
// divide.
std::vector<StallTable::Guest> StallTable::guests(int level) const {
    auto newest = [&](bool drink, int atMost) {
        Guest found;
        for (auto& one : order)
            if (one.drink == drink && !one.onlyTaught && one.from <= level + 1) found.push_back(&one);
        std::ranges::stable_sort(found, std::greater{}, &MenuOrder::from);
        if (found.size() > static_cast<std::size_t>(atMost)) found.resize(atMost);
        return found;
    };
    Guest dishes = newest(false, levels.newestDishes), drinks = newest(true, levels.newestDrinks);
    std::vector<Guest> all(static_cast<int>(between(levels.guests, level, levels.count)));
    auto& sizes = crowd(level).orders;
    int dish = 0, drink = 0;
    for (std::size_t i = 0; i < all.size(); ++i) {
        int wanted = sizes[i % sizes.size()];
        for (int k = 0; k < wanted; ++k) {
            bool thirsty = !drinks.empty() && (k == 1 || (wanted == 1 && i % 4 == 3));
            auto& choice = thirsty ? drinks : dishes;
            if (!choice.empty()) all[i].push_back(choice[(7 * (thirsty ? drink++ : dish++) + level) % choice.size()]);
        }
    }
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
    std::vector<std::string> names;
    for (auto& line : item)
        if (std::ranges::count(line.from, band)) names.push_back(line.name);
    return names;
}

const MenuWord* StallTable::findWord(const std::string& name) const { return findNamed(word, name); }

std::vector<std::string> StallTable::itemsFor(const MenuOrder& wanted) const {
    std::vector<std::string> items;
    auto add = [&](const std::string& name) {
        if (auto* found = findWord(name)) items.insert(items.end(), found->items.begin(), found->items.end());
    };
    add(wanted.dish);
    std::ranges::for_each(wanted.sides, add);
    return items;
}

float StallTable::price(const MenuOrder& wanted) const {
    float sum = 0;
    for (auto& name : itemsFor(wanted))
        if (auto* found = findNamed(item, name)) sum += found->price;
    return sum;
}
