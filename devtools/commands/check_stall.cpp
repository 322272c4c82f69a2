/*
 * Checks one stall in two ways, both through StallCheck, and tells each mismatch at the place
 * where the line in question is written. compare() works from the tables: items, foods, words,
 * orders, scores, shops and timers must agree with each other. play() opens scenes: the dining
 * room, then each level in turn, with further checks in the first and the last, and in the end
 * robots visit and play. The checks of a level read the World and RunningLevel, so they count on
 * the Play that play() holds meanwhile.
 */
#include "devtools/commands/check.h"

#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "devtools/robot/shopping.h"
#include "devtools/robot/visitor.h"
#include "engine/core/named.h"
#include "engine/core/suggest.h"
#include "engine/scene/scene_file.h"
#include "meta/tutorials/tutorials.h"
#include "stall/boutique/arrivals.h"
#include "stall/boutique/places.h"
#include "stall/burger/shop.h"
#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/dispenser.h"
#include "stall/engine/counter/trash_bin.h"
#include "stall/engine/counter/tray.h"
#include "stall/engine/guests/arrivals.h"
#include "stall/engine/guests/guest_rules.h"
#include "stall/engine/level/level_result.h"
#include "stall/engine/level/running_level.h"
#include "stall/engine/shops/interior_in_play.h"
#include "stall/engine/shops/interior_shop.h"
#include "tables/stall_table.h"

namespace {
// An empty name passes, so callers can hand over optional fields without a test of their own. The
// names are gathered only for a complaint, to suggest one that is close.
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

    void compare() {
        for (auto& item : table.upgradeItem) checkItem(item);
        for (auto& item : table.upgradeInteriorItem) checkItem(item);
        for (auto& item : table.item) checkGoods(item);
        for (auto& food : table.foods.food) checkFood(food);
        for (auto& word : table.word) checkWord(word);
        for (auto& order : table.order) checkOrder(order);
        if (!table.order.empty())
            for (auto& level : table.levelScoreData.levelScoring) checkLevel(level);
        checkShops();
        checkTimers();
    }

    void play() {
        checkDiningRoom();
        checkExtras();
        for (int level = 1; level <= table.levels.count; ++level) {
            Play play(stall.play, Level{level});
            // The later checks need a level with guests, so this ends play() altogether, robots
            // included, after one complaint.
            if (!RunningLevel::the() || !RunningLevel::the()->object().get<Arrivals>())
                return Origin{"scenes/" + stall.play + ".xml:1: "}.complain("it needs a level with guests");
            playerOf(stall)->checkLevel();
            // Level 1 shows what is there before later levels and items bring more, and the last
            // has the most to compare. In a stall with a single level both checks run on the same
            // scene.
            if (level == 1 && !table.order.empty()) checkUseless();
            if (level == table.levels.count) checkScene();
        }
        letRobotVisit();
        letRobotPlay(table.levels.count);
        for (auto& order : table.order)
            if (auto* lesson = Tutorial::find(order.lesson)) letRobotPlay(order.from, lesson);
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
        // For an item that improves time, descriptionName names a cooking time. For one that
        // improves a price, checkSales() reads the same field as the name of a price.
        if (item.improves == Improves::time && isSold(item.name)) needTimes(item.written, {item.descriptionName});
    }

    bool isSold(const std::string& item) const { return !has(table.shops.unsold, item); }

    void needLevel(const Origin& where, int from) const {
        if (from > table.levels.count) where.complain("there is no level " + std::to_string(from));
    }

    void checkGoods(const ItemLine& item) const {
        for (int from : item.from) needLevel(item.written, from);
        if (!table.shops.tabs.empty() && !has(table.shops.tabs, item.category))
            item.written.complain("no tab of the shop shows " + item.category);
        if (item.improves == Improves::price && item.price == 0 && item.benefit > 0 && isSold(item.name))
            item.written.complain(item.name + " needs a price");
        // The steps of a utensil, and in the Boutique those of a shelf.
        auto* cooking = item.improves == Improves::time ? findNamed(table.maxCookTime, item.title) : nullptr;
        // The steps together may use up the time but not exceed it: with a time of 10 and a
        // benefit of 3, three steps save 9 and pass, while four save 12 and are told. If the item
        // doesn't improve time, or its title has no cooking time, cooking is null and only the
        // searching time is judged.
        if ((cooking && cooking->_maxTime < item.benefit * item.steps) ||
            item.searchingTime < item.secondBenefit * item.steps)
            item.written.complain("its steps save more time than it takes");
    }

    void needWord(const Origin& where, const std::string& word) const {
        // A side may be a food as well as a word, so foods are tried first. The complaint suggests
        // names of words only.
        if (!table.foods.find(word)) needName(where, "word", word, table.word);
    }

    void checkWord(const MenuWord& word) const {
        needFoods(word.written, word.foods);
        for (auto& side : together(word.oneOf, word.options)) needWord(word.written, side);
    }

    void checkFood(const Food& food) const {
        for (auto& row : together(food.price, food.wasted)) needName(food.written, "price", row, table.priceData);
        if (food.dish != "none" && food.dish != "hand" && food.dish != "glass")
            needName(food.written, "dish", food.dish, table.foods.dish);
        needFoods(food.written, together(food.needs, food.notAfter));
        needName(food.written, "item", food.looksBy, table.upgradeItem);
        for (auto& kind : food.kind) {
            // The food counts itself, so 1 means that no other food shares the kind. Then the kind
            // must at least be listed in foods.kind.
            auto alike = std::ranges::count_if(table.foods.food, [&](auto& other) { return has(other.kind, kind); });
            if (alike < 2) needName(food.written, "other food of the kind", kind, table.foods.kind);
        }
        for (auto& contents : food.on) needFoods(food.written, contents.foods);
    }

    void checkOrder(const MenuOrder& order) const {
        needLevel(order.written, order.from);
        needName(order.written, "tutorial", order.lesson, Tutorial::all());
        // Counts the foods of each word alone, to compare them with what the whole order gives
        // below. A dish of two foods and a side of one make 3; if they can't be combined, or one
        // is lost on the way, the whole gives another number. An order without foods is told as
        // well.
        std::size_t foods = 0;
        for (auto& word : together({order.dish}, order.sides)) {
            auto meaning = table.foodsOf(word, {});
            if (!meaning && !word.empty())
                return order.written.complain("\"" + word + "\" is neither a word nor a food");
            foods += meaning ? meaning->size() : 0;
        }
        if (table.foodsOf(order.dish, order.sides).value_or(Foods{}).size() != foods || !foods)
            order.written.complain("not all of this order comes together on a plate");
        // Guests hold pointers to rows of the menu, so this compares addresses: order must be the
        // row itself, not a copy. Levels count from 1 but guests() from 0, hence from - 1 below.
        // An order with a lesson needs no guest who asks for it.
        auto asks = [&](auto& guest) { return std::ranges::count(guest, &order) > 0; };
        if (order.lesson.empty() && !std::ranges::any_of(table.guests(order.from - 1), asks))
            order.written.complain("nobody orders this in the level that brings it");
    }

    void checkLevel(const LevelScoring& level) const {
        auto say = [&](const std::string& what) {
            table.levels.written.complain("level " + std::to_string(level.level) + what);
        };
        // Each order adds its first price and a tip, and the sum is the ceiling for the third star
        // below. A guest without orders adds nothing, but makes the level fail through isOrdered.
        float most = 0;  // with the best tip for everything
        bool isOrdered = true;
        for (auto& guest : table.guests(level.level - 1)) {
            isOrdered &= !guest.empty();
            for (auto* order : guest) most += table.firstPrice(*order) + tipFor(1, 1);
        }
        if (level.noOfCustomer < 5 || !isOrdered) say(" has too few guests or orders");
        if (int atOnce = table.guestsAtOnce(level.level - 1); atOnce < 1 || atOnce > 3)
            say(" needs 1 to 3 guests at once");
        // The stars must rise strictly and start above 0: 100, 200 and 300 pass, but 100, 200 and
        // 200 don't.
        if (level.scoreStar1 <= 0 || level.scoreStar1 >= level.scoreStar2 || level.scoreStar2 >= level.scoreStar3)
            say(": each star must ask for more coins than the one before");
        if (level.scoreStar3 > most) say(": three stars need more than the " + toText(most) + " coins there are");
    }

    void checkShops() const {
        for (auto& name : together(table.shops.chosen, table.shops.unsold))
            needName(table.shops.written, "item", name, table.upgradeItem);
        for (auto& news : table.shops.newItem) {
            needLevel(news.written, news.level);
            needName(news.written, "item", news.item, table.upgradeItem);
            if (news.item.empty() && news.drawing.empty()) news.written.complain("it needs an item or a drawing");
        }
        for (auto& whole : table.foods.picture) {
            needFoods(whole.written, whole.foods);
            if (whole.foods.empty()) whole.written.complain("it needs foods");
        }
    }

    void checkDiningRoom() const {
        Play play(stall.interior);
        for (auto& thing : table.upgradeInteriorItem) {
            auto* object = find(thing.name);
            if (!object) thing.written.complain("the dining room has no \"" + thing.name + "\"");
            auto* shown = object ? object->get<InteriorThing>() : nullptr;
            // A thing that is absent or has no looks leaves nothing to compare. For the others,
            // each step needs a look of its own: three steps with two looks are told.
            if (!shown || shown->looks.empty()) continue;
            for (auto& look : shown->looks) needDrawing(shown->written, look);
            if (shown->looks.size() != thing.upgradeStat.size())
                shown->written.complain(thing.name + " has " + std::to_string(thing.upgradeStat.size()) +
                                        " steps, and needs so many looks");
        }
    }

    // The Burger stall's shop also sells equipment.
    void checkExtras() const {
        if (stall.name != "Burger") return;
        Play play(stall.shop);
        auto* shop = find<burger::BurgerItemShop>();
        for (auto& extra : shop->extra)
            for (auto& item : {extra.item, extra.after}) needName(shop->written, "item", item, table.upgradeItem);
    }

    // Two things whose waits are kept under one name in one record would share them.
    void checkTimers() const {
        for (auto& other : allStalls()) {
            // Addresses put the stalls in order, which needs stall to be an element of allStalls()
            // itself. So a pair is met once, from the later stall: of three with tables of their
            // own, the third is compared with two, the second with one and the first with none.
            if (&other >= &stall || !other.hasOwnTable()) continue;
            const StallTable& theirs = StallTable::of(other.name);
            if (&theirs.timers() != &table.timers()) continue;
            for (auto& mine : table.upgradeInteriorItem)
                for (auto& thing : theirs.upgradeInteriorItem)
                    if (theirs.timerName(thing) == table.timerName(mine))
                        mine.written.complain("its timer is also that of a thing of " + other.name);
        }
    }

    // As on a first day: the list, a level and the shops, by the buttons that players press.
    void letRobotVisit() const {
        Play play(stall.levels);
        tellIfStuck(table.levels.written, "here", [&] {
            Visitor visitor(play, 0.9f);
            visitor.playLevel(stall, 1);
            goShopping(visitor);
        });
    }

    // A quick player, who has bought nothing yet.
    void letRobotPlay(int level, const Tutorial* lesson = nullptr) const {
        Play play(stall.play, Level{level});
        if (lesson) {
            // Play was given the scene before the lesson was marked as not done, so the scene is
            // opened again afterwards. In the other order it could start as if the lesson were
            // over.
            lesson->setDone(false);
            scenes::open(stall.play);
        }
        const std::string number = "level " + std::to_string(level);
        tellIfStuck(lesson ? lesson->written : table.levels.written, number, [&] {
            Visitor(play, 0.9f).cook();
            // Thrown so that a level in which nobody is served takes the same way as a robot that
            // is stuck, and is told at the same place.
            if (!RunningLevel::the()->served) throw std::runtime_error("it can serve nobody");
        });
    }

    // Who is stuck in a tutorial is told the line that can't be done.
    template <class Visit>
    static void tellIfStuck(const Origin& where, const std::string& place, const Visit& visit) try {
        // A Visitor made inside visit is gone when the handler runs, but the caller's Play is not,
        // so the turn is read while the scene is still held. Without a turn the complaint goes to
        // where. Exceptions other than runtime_error pass through.
        visit();
    } catch (const std::runtime_error& error) {
        const Origin& line = TutorialCore::turn ? TutorialCore::turn->written : where;
        line.complain("the robot can't play " + place + ": " + error.what());
    }

    // With all that the last level has.
    void checkScene() const {
        // Holds tags and switched-off things too, so what an item has yet to switch on counts as
        // present.
        std::set<std::string> names = namesInScene();
        for (auto& line : table.item)
            for (auto* list : {&line.brings, &line.second, &line.onePerStep, &line.changes})
                for (auto& name : *list)
                    if (!names.contains(name))
                        line.written.complain("the play scene has no \"" + name + "\"" +
                                              didYouMean(name, {names.begin(), names.end()}));
        for (auto& root : World::the().roots()) checkParts(*root);
        std::set<int> numbers;
        for (auto* place : World::the().all<TrayPlace>())
            if (!numbers.insert(place->number).second)
                place->written.complain("the tray has a place " + std::to_string(place->number) + " already");
        if (auto* arrivals = find<boutique::BoutiqueArrivals>())
            for (auto& person : arrivals->people) needDrawing(arrivals->written, "boutique-" + person + "-head-front");
        if (find<Cooker>() && !find<TrashBin>())
            Origin{"scenes/" + stall.play + ".xml:1: "}.complain("burnt food needs a bin");
        if (!table.order.empty()) checkSales();
        checkFurniture();

        // What the scene may not hold yet, though the lines of a tutorial may speak of it. Each
        // dish adds its name with a capital first letter, so "bowl" becomes "Bowl"; at(0) counts
        // on a name that isn't empty.
        std::set<std::string> madeInPlay{"Guest", "money", "popout_bubble"};
        for (auto& dish : table.foods.dish)
            madeInPlay.insert(static_cast<char>(std::toupper(dish.name.at(0))) + dish.name.substr(1));
        // Only tutorials of this stall's file that have no menu are held against the play scene.
        // If the stall has orders, each of these must be the lesson of one.
        for (auto& tutorial : Tutorial::all())
            if (tutorial.file == stall.file && tutorial.menu.empty()) {
                checkThingsOf(tutorial, madeInPlay);
                checkKey(tutorial);
                if (!table.order.empty() && !std::ranges::count(table.order, tutorial.name, &MenuOrder::lesson))
                    tutorial.written.complain("no order of stalls/" + stall.file + ".xml has this lesson");
            }
    }

    // What an item forgets to bring is there from the first level on.
    void checkUseless() const {
        const DessertRule& dessert = find<SeatedArrivals>()->dessert;
        Foods wanted;
        if (dessert.from == 1) wanted.push_back(dessert.food);
        for (auto& order : table.order)
            if (order.from == 1) wanted = together(wanted, table.foodsOf(order.dish, order.sides).value_or(Foods{}));
        // Holds wanted by reference, so its answers change as the loop below adds foods.
        auto isUseful = [&](const Recipe& recipe) {
            const Foods result = recipe.result();  // none: an empty dish
            return result.empty() || std::ranges::any_of(result, [&](auto& food) { return has(wanted, food); });
        };
        const auto parts = World::the().all<CounterPart>();
        // Works back from the orders to their ingredients until a pass adds nothing. If a burger
        // is wanted, its recipe adds the bun and the patty, and then the recipe of the patty adds
        // what that is made from. The start value is the greatest size_t, so the first pass runs.
        // without() keeps out what is wanted already; otherwise the list would grow in every pass
        // and the loop wouldn't end.
        for (std::size_t before = -1; before != wanted.size();) {
            before = wanted.size();
            for (auto* part : parts)
                for (auto& recipe : part->recipes())
                    if (isUseful(recipe)) wanted = together(wanted, without(recipe.from, wanted));
        }
        for (auto* part : parts)
            if (auto recipes = part->recipes(); !recipes.empty() && std::ranges::none_of(recipes, isUseful) &&
                                                !findNamed(table.upgradeItem, part->object().name()))
                part->written.complain("level 1 has no use for " + part->object().name() +
                                       "; the item that needs it must bring it");
    }

    // A better dish must bring somebody's order more coins.
    void checkSales() const {
        Foods served{find<SeatedArrivals>()->dessert.food};
        for (auto& order : table.order)
            served = together(served, table.foodsOf(order.dish, order.sides).value_or(Foods{}));
        for (auto& item : table.upgradeItem) {
            auto bringsItsPrice = [&](auto& name) {
                auto* food = table.foods.find(name);
                return food && has(food->price, item.descriptionName);
            };
            // Items without a price above 0 or not for sale are passed over, as no player pays for
            // a better dish there.
            bool isPaid = item.improves == Improves::price && table.price(item.descriptionName) > 0;
            if (isPaid && isSold(item.name) && std::ranges::none_of(served, bringsItsPrice))
                item.written.complain("no order brings the price of " + item.name);
        }
    }

    // What is bought for the dining room is also seen in play. The Boutique has its furniture at hand.
    void checkFurniture() const {
        std::vector<std::string> seen;
        for (auto* interior : World::the().all<InteriorInPlay>())
            for (auto& place : interior->place) seen.push_back(place.item);
        for (auto& thing : table.upgradeInteriorItem)
            if (!has(seen, thing.name) && !find<boutique::Furnishing>())
                thing.written.complain(thing.name + " isn't seen in the play scene");
    }

    // Goes down the tree from object, so a part is checked however deep it hangs. One object may
    // have several of these components, so each is looked for on its own and none rules out
    // another.
    void checkParts(const Object& object) const {
        if (auto* part = object.get<CounterPart>())
            for (auto& recipe : part->recipes()) {
                needFoods(recipe.written, together(together(recipe.from, recipe.extras), recipe.gives));
                needTimes(recipe.written, recipe.time);
            }
        if (auto* utensil = object.get<Utensil>()) needName(utensil->written, "item", utensil->item, table.upgradeItem);
        if (auto* cooker = object.get<Cooker>()) {
            needTimes(cooker->written, cooker->time);
            // A cooker may lack a time of its own only if each of its recipes has one. Without
            // recipes it passes, since all_of is true for an empty list.
            auto hasTime = [](const Recipe& recipe) { return !recipe.time.empty(); };
            if (cooker->time.empty() && !std::ranges::all_of(cooker->recipes(), hasTime))
                cooker->written.complain("it needs a cooking time");
            needName(cooker->written, "item", cooker->burnItem, table.upgradeItem);
        }
        if (auto* dispenser = object.get<Dispenser>()) needTimes(dispenser->written, dispenser->time);
        if (auto* result = object.get<LevelResult>())
            if (!result->guide.empty() && !std::ranges::count(Tutorial::all(), result->guide, &Tutorial::key))
                result->written.complain("no tutorial has the key \"" + result->guide + "\"");
        if (auto* interior = object.get<InteriorInPlay>())
            for (auto& place : interior->place)
                needName(place.written, "thing of the dining room", place.item, table.upgradeInteriorItem);
        for (auto& child : object.children()) checkParts(*child);
    }

    // The stall's record keeps a copy of whether a counted tutorial is done, and so knows its key and last step.
    void checkKey(const Tutorial& tutorial) const {
        if (tutorial.key.empty()) return tutorial.written.complain("it needs a key");
        if (!tutorial.done) return;
        // All lessons are cleared first, so one that is done afterwards must come from the
        // tutorial just set. If none is, the record doesn't know this key with this last step. The
        // save stays changed: the other lessons are left as not done.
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

void checkTable(const Stall& stall) { StallCheck(stall).compare(); }
void checkPlay(const Stall& stall) { StallCheck(stall).play(); }
