#include "devtools/commands/check.h"

#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "engine/core/named.h"
#include "engine/core/suggest.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorials.h"
#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/dispenser.h"
#include "stall/engine/guests/guest_rules.h"
#include "stall/engine/shops/interior_in_play.h"
#include "tables/stall_table.h"

namespace {
template <class List>
void needName(const Origin& where, const std::string& what, const std::string& name, const List& list) {
    if (name.empty() || findNamed(list, name)) return;
    std::vector<std::string_view> names;
    for (auto& one : list) names.push_back(one.name);
    where.complain("there is no " + what + " \"" + name + "\"" + didYouMean(name, names));
}

class StallCheck {
public:
    explicit StallCheck(const Stall& stall) : stall(stall), table(StallTable::of(stall.name)) {}

    void run() {
        for (auto& item : table.upgradeItem) checkItem(item);
        for (auto& item : table.upgradeInteriorItem) checkItem(item);
        for (auto& food : table.foods.food) checkFood(food);
        for (auto& word : table.word) needFoods(word.written, word.foods);
        for (auto& order : table.order) checkOrder(order);
        if (!table.order.empty())
            for (auto& level : table.levelScoreData.levelScoring) checkLevel(level);
        checkShops();
        checkTimers();
        for (int level = 1; level <= table.levels.count; ++level) {
            Play play(stall.play, Level{level});
            playerOf(stall)->checkLevel();
            if (level == table.levels.count) checkScene();
        }
    }

private:
    void needFoods(const Origin& where, const Foods& foods) const {
        for (auto& food : foods) needName(where, "food", food, table.foods.food);
    }
    void needTimes(const Origin& where, const std::vector<std::string>& rows) const {
        for (auto& row : rows) needName(where, "cooking time", row, table.maxCookTime);
    }

    void checkItem(const UpgradeItem& item) const {
        if (item.upgradeStat.empty()) item.written.complain(item.name + " has no steps");
        needText(item.written, table.textKey(item));
        for (auto& step : item.upgradeStat) needDrawing(item.written, step.sprite);
        if (item.improves == Improves::time && !has(table.shops.unsold, item.name))
            needTimes(item.written, {item.descriptionName});
    }

    void checkFood(const Food& food) const {
        if (table.foods.find(food.name) != &food) food.written.complain("two foods are called \"" + food.name + "\"");
        if (auto what = food.problem(); !what.empty()) food.written.complain(what);
        for (auto& row : together(food.price, food.wasted)) needName(food.written, "price", row, table.priceData);
        if (food.dish != "none" && food.dish != "hand" && food.dish != "glass")
            needName(food.written, "dish", food.dish, table.foods.dish);
        needFoods(food.written, together(food.needs, food.notAfter));
        for (auto& contents : food.on) needFoods(food.written, contents.foods);
    }

    void checkOrder(const MenuOrder& order) const {
        needName(order.written, "tutorial", order.lesson, Tutorial::all());
        std::size_t foods = 0;
        for (auto& word : together({order.dish}, order.sides)) {
            auto meaning = table.foodsOf(word, {});
            if (!meaning && !word.empty())
                return order.written.complain("\"" + word + "\" is neither a word nor a food");
            foods += meaning ? meaning->size() : 0;
        }
        if (table.foodsOf(order.dish, order.sides).value_or(Foods{}).size() != foods || !foods)
            order.written.complain("not all of this order comes together on a plate");
        auto asks = [&](auto& guest) { return std::ranges::count(guest, &order) > 0; };
        if (order.lesson.empty() && !std::ranges::any_of(table.guests(order.from - 1), asks))
            order.written.complain("nobody orders this in the level that brings it");
    }

    void checkLevel(const LevelScoring& level) const {
        auto say = [&](const std::string& what) {
            table.levels.written.complain("level " + std::to_string(level.level) + what);
        };
        float most = 0;  // with the best tip for everything
        bool isOrdered = true;
        for (auto& guest : table.guests(level.level - 1)) {
            isOrdered &= !guest.empty();
            for (auto* order : guest) most += table.firstPrice(*order) + tipFor(1, 1);
        }
        if (level.noOfCustomer < 5 || !isOrdered) say(" has too few guests or orders");
        if (int atOnce = table.guestsAtOnce(level.level - 1); atOnce < 1 || atOnce > 3)
            say(" needs 1 to 3 guests at once");
        if (level.scoreStar1 <= 0 || level.scoreStar1 >= level.scoreStar2 || level.scoreStar2 >= level.scoreStar3)
            say(": each star must ask for more coins than the one before");
        if (level.scoreStar3 > most) say(": three stars need more than the " + toText(most) + " coins there are");
    }

    void checkShops() const {
        for (auto& name : together(table.shops.chosen, table.shops.unsold))
            needName(table.shops.written, "item", name, table.upgradeItem);
        for (auto& news : table.shops.newItem) {
            needName(news.written, "item", news.item, table.upgradeItem);
            if (news.item.empty()) needDrawing(news.written, news.drawing);
        }
        for (auto& whole : table.foods.picture) {
            Origin file{"stalls/" + stall.picture + "-food.xml: "};
            needFoods(file, whole.foods);
            if (auto what = whole.problem(); !what.empty()) file.complain(what);
        }
        Play play(stall.interior);
        for (auto& thing : table.upgradeInteriorItem)
            if (!find(thing.name)) thing.written.complain("the dining room has no \"" + thing.name + "\"");
    }

    // Two things whose waits are kept under one name in one record would share them.
    void checkTimers() const {
        for (auto& other : allStalls()) {
            if (&other >= &stall || !other.hasOwnTable()) continue;
            const StallTable& theirs = StallTable::of(other.name);
            if (&theirs.timers() != &table.timers()) continue;
            for (auto& mine : table.upgradeInteriorItem)
                for (auto& thing : theirs.upgradeInteriorItem)
                    if (theirs.timerName(thing) == table.timerName(mine))
                        mine.written.complain("its timer is also that of a thing of " + other.name);
        }
    }

    // With all that the last level has.
    void checkScene() const {
        std::set<std::string> names = namesInScene();
        for (auto& line : table.item)
            for (auto* list : {&line.brings, &line.second, &line.onePerStep, &line.changes})
                for (auto& name : *list)
                    if (!names.contains(name))
                        line.written.complain("the play scene has no \"" + name + "\"" +
                                              didYouMean(name, {names.begin(), names.end()}));
        for (auto& root : World::the().roots()) checkParts(*root);

        std::set<std::string> madeInPlay{"Guest", "money", "popout_bubble"};
        for (auto& dish : table.foods.dish)
            madeInPlay.insert(static_cast<char>(std::toupper(dish.name.at(0))) + dish.name.substr(1));
        for (auto& tutorial : Tutorial::all())
            if (tutorial.file == stall.picture && tutorial.menu.empty()) {
                checkThingsOf(tutorial, madeInPlay);
                checkKey(tutorial);
            }
    }

    void checkParts(const Object& object) const {
        if (auto* part = object.get<CounterPart>())
            for (auto& recipe : part->recipes()) {
                needFoods(recipe.written, together(together(recipe.from, recipe.extras), recipe.gives));
                needTimes(recipe.written, recipe.time);
            }
        if (auto* utensil = object.get<Utensil>()) needName(utensil->written, "item", utensil->item, table.upgradeItem);
        if (auto* cooker = object.get<Cooker>()) {
            needTimes(cooker->written, cooker->time);
            needName(cooker->written, "item", cooker->burnItem, table.upgradeItem);
        }
        if (auto* dispenser = object.get<Dispenser>()) needTimes(dispenser->written, dispenser->time);
        if (auto* interior = object.get<SetupInteriorUpgrade>())
            for (auto& place : interior->place)
                needName(place.written, "thing of the dining room", place.item, table.upgradeInteriorItem);
        for (auto& child : object.children()) checkParts(*child);
    }

    // The stall's record keeps a copy of whether a counted tutorial is done, and so knows its key and last step.
    void checkKey(const Tutorial& tutorial) const {
        if (tutorial.key.empty()) return tutorial.written.complain("it needs a key");
        if (!tutorial.done) return;
        for (auto* lesson : table.save().lessons()) lesson->setDone(false);
        tutorial.setDone(true);
        if (std::ranges::none_of(table.save().lessons(), &TutorialState::done))
            tutorial.written.complain("the stall's record has no tutorial \"" + tutorial.key + "\" that ends at " +
                                      std::to_string(tutorial.done));
    }

    const Stall& stall;
    const StallTable& table;
};
}  // namespace

void checkStall(const Stall& stall) { StallCheck(stall).run(); }
