/*
 * Gives the words, orders, crowds and level growth of a stall their field names and limits. Each
 * describe only registers members on the Type it is handed. StallTable::describe takes these types
 * in as its word, order and levels, and the methods of StallTable then count on the limits set
 * here.
 */
#include "tables/menu.h"

void MenuWord::describe(Type<MenuWord>& type) {
    type.field("name", &MenuWord::name, {.isName = true})
        .field("foods", &MenuWord::foods)
        .field("oneOf", &MenuWord::oneOf)
        .field("options", &MenuWord::options)
        .field("readsOn", &MenuWord::readsOn);
}

void MenuOrder::describe(Type<MenuOrder>& type) {
    type.field("dish", &MenuOrder::dish)
        .field("sides", &MenuOrder::sides)
        .field("from", &MenuOrder::from, {.least = 1})
        .field("drink", &MenuOrder::drink)
        .field("lesson", &MenuOrder::lesson)
        .field("onlyTaught", &MenuOrder::onlyTaught);
}

void Crowd::describe(Type<Crowd>& type) {
    // The rising order matters because StallTable::crowd takes the last entry whose from is
    // reached.
    type.field("from", &Crowd::from, {.rises = true, .least = 1})
        .field("orders", &Crowd::orders, {.needed = true, .least = 1})
        .field("atOnce", &Crowd::atOnce, {.least = 1});
}

void LevelRule::describe(Type<LevelRule>& type) {
    // At least one level keeps the range 0 to count - 1, into which StallTable::setLevel clamps,
    // from turning upside down.
    type.noNegatives()
        .field("count", &LevelRule::count, {.least = 1})
        .field("guests", &LevelRule::guests, {.least = 1})
        .field("interval", &LevelRule::interval)
        .field("patience", &LevelRule::patience, {.least = 1})
        .field("time", &LevelRule::time)
        .field("timePerOrder", &LevelRule::timePerOrder)
        .field("tip", &LevelRule::tip)
        .field("star1", &LevelRule::star1)
        .field("star2", &LevelRule::star2)
        .field("star3", &LevelRule::star3)
        .field("coins", &LevelRule::coins)
        .field("experience", &LevelRule::experience)
        .field("newestDishes", &LevelRule::newestDishes)
        .field("newestDrinks", &LevelRule::newestDrinks)
        .field("crowd", &LevelRule::crowd);
}
