#include "devtools/commands/check.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "stall/engine/cooking/food.h"
#include "stall/engine/level/order.h"

namespace {
class StallCheck {
public:
    explicit StallCheck(const std::string& stall) : stall(stall), table(StallTable::read(stall)) {}

    void run() {
        for (auto& item : table.upgradeItem) item.upgradeStat.empty() ? say(item.name + " has no steps") : look(item);
        for (auto& item : table.upgradeInteriorItem) look(item);
        for (auto& word : table.word) checkWord(word);
        for (auto& order : table.order) checkOrder(order);
        for (auto& level : table.levelScoreData.levelScoring) checkLevel(level);
    }

private:
    void say(const std::string& what) const { report(file + ": " + what); }

    void look(const UpgradeItem& item) const {
        needText(file, item.descriptionName);
        for (auto& step : item.upgradeStat) needDrawing(file, step.sprite);
    }

    void checkWord(const MenuWord& word) const {
        if (!word.drawing.empty()) needDrawing(file, word.drawing);
        for (auto& food : word.foods)
            if (!foods.find(food))
                say(word.name + " needs the food \"" + food + "\", which " + stall + "-food.xml does not have");
    }

    void checkOrder(const MenuOrder& order) const {
        std::string name = order.dish;
        DishType wanted{order.dish, {}};
        for (auto& side : order.sides) name += " + " + side, wanted.sideDish.push_back({side});

        auto dish = orderOf(table, wanted);
        if (!dish) return;
        std::size_t foods = 0;
        auto* word = table.findWord(order.dish);
        foods += word->drink.empty() ? word->foods.size() : 1;
        for (auto& side : order.sides)
            if (auto* known = table.findWord(side))
                foods += known->foods.size();
            else
                say("unknown side dish \"" + side + "\"");
        if (dish->dishesOrdered.size() != foods) say(name + ": not all of it comes together on a plate");

        for (auto& needed : table.itemsFor(order)) {
            auto* item = findNamed(table.item, needed);
            if (!item)
                say("no item \"" + needed + "\"");
            else if (item->from.empty() || item->from[0] > order.from)
                say(name + " may be ordered before there is " + needed);
        }
    }

    void checkLevel(const LevelScoring& level) const {
        float most = 0;  // with the best tip for everything
        bool isOrdered = true;
        for (auto& guest : table.guests(level.level - 1)) {
            isOrdered &= !guest.empty();
            for (auto* order : guest) most += table.price(*order) + tipFor(1, 1);
        }
        std::string name = "level " + std::to_string(level.level);
        if (level.noOfCustomer < 5 || !isOrdered) say(name + " has too few guests or orders");
        if (int atOnce = table.guestsAtOnce(level.level - 1); atOnce < 1 || atOnce > 3)
            say(name + " needs 1 to 3 guests at once");
        if (level.scoreStar1 <= 0 || level.scoreStar1 >= level.scoreStar2 || level.scoreStar2 >= level.scoreStar3)
            say(name + ": each star must ask for more coins than the one before");
        if (level.scoreStar3 > most)
            say(name + ": three stars need more than the " + std::to_string(static_cast<int>(most)) +
                " coins there are");
    }

    std::string stall, file = "stalls/" + stall;
    StallTable table;
    Foods foods = Foods::read(stall);
};
}  // namespace

void checkStall(const std::string& stall) { StallCheck(stall).run(); }
