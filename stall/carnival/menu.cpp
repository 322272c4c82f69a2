/*
 * Reads the stalls that the Carnival can play and turns one into a table with its upgrades bought.
 * A plan's order is matched by the foods it is made of, not by its name: words become foods, and
 * the foods are compared with those of the table's orders. The improved table is a copy with a
 * record of its own, so the player's stall keeps its state.
 */
#include "stall/carnival/menu.h"

#include "engine/core/named.h"
#include "engine/data/xml.h"
#include "tables/stalls.h"

namespace carnival {
namespace {
struct Menus {
    std::vector<Menu> menu;
    static void describe(Type<Menus>& type) { type.field("menu", &Menus::menu); }
};
}  // namespace

const std::vector<Menu>& Menu::all() {
    // Read at the first call and not changed afterwards, so pointers into the list stay valid.
    static const Menus file = [] {
        Menus menus;
        readXml("stalls/carnival-menus.xml", menus);
        return menus;
    }();
    return file.menu;
}

const Menu* Menu::named(const std::string& name) { return findNamed(all(), name); }

// The check proves that a stall's counter makes all of its table's orders, so those are the ones that count here.
const MenuOrder* Menu::orderFor(const DishType& wanted) const {
    const StallTable& table = StallTable::of(stall);
    Foods foods;
    for (auto& name : together({wanted.dishType}, wanted.sideDish)) {
        if (name == "None") continue;
        // The menu's own words go before those of the table, so a menu can give a word another
        // meaning.
        const MenuWord* meaning = findNamed(word, name);
        if (!meaning) meaning = findNamed(table.word, name);
        if (!meaning) return nullptr;
        foods.insert(foods.end(), meaning->foods.begin(), meaning->foods.end());
    }
    // Dish and sides are compared together: a dish that means two foods and a side that means one
    // are looked up as three foods, whichever word brought them.
    for (auto& order : table.order)
        if (auto its = table.foodsOf(order.dish, order.sides); its && areSame(*its, foods)) return &order;
    return nullptr;
}

// An upgrade belongs to a drink if a food served in a glass names it in its price.
static bool isDrink(const UpgradeItem& item, const FoodTable& foods) {
    return std::ranges::any_of(
        foods.food, [&](const Food& food) { return food.dish == "glass" && has(food.price, item.descriptionName); });
}

StallTable Menu::atItsBest() const {
    const StallTable& own = StallTable::of(stall);
    StallTable table = own;
    table.upgradeInteriorItem.clear();
    table.shops.boosts = true;
    for (auto& order : table.order) order.lesson.clear();
    if (auto* sweet = findNamed(table.foods.food, dessert)) sweet->price.clear();  // it only buys patience here
    // The record is switched before it is emptied and before anything is bought; in another order
    // the player's own progress in the stall would be overwritten.
    table.keepIn(stallOf(ShopName::Carnival).save);
    table.save() = {};
    for (auto& item : table.upgradeItem) {
        item.unlock() = true;
        // A drink alone brings what it brings in the player's own stall.
        int steps = isDrink(item, table.foods) ? own.steps(item.name) : static_cast<int>(item.upgradeStat.size());
        while (item.level() < steps && item.nextStep()) table.improve(item);
    }
    return table;
}

void Menu::describe(Type<Menu>& type) {
    type.field("name", &Menu::name, {.isName = true})
        .field("stall", &Menu::stall, {.needed = true, .missing = missingStall})
        .field("counter", &Menu::counter, {.needed = true})
        .field("dessert", &Menu::dessert)
        .field("word", &Menu::word);
}
}  // namespace carnival
