#include "stall/engine/level/set_up.h"

#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "stall/engine/counter/food_pictures.h"

// Also what earlier levels bring: an update may have moved a thing to a level that the player has behind him.
void unlockItems(const StallTable& table) {
    auto isDue = [&](int from) { return from <= table.level() + 1; };
    for (std::size_t i = 0; i < table.item.size(); ++i) {
        if (std::ranges::none_of(table.item[i].from, isDue)) continue;
        bool& isOwned = table.upgradeItem[i].unlock();
        if (!std::exchange(isOwned, true) && table.shops.values == Values::stored) ++table.save().unlockItem;
    }
}

// Whether this level hands out all the items that came with that earlier one.
static bool repeatsNewsOf(int earlier, const StallTable& table) {
    std::vector<std::string> news;
    for (auto& line : table.item)
        if (std::ranges::count(line.from, earlier)) news.push_back(line.name);
    return earlier <= table.level() && !news.empty() && isWithin(news, table.unlockedAt(table.level()));
}

static bool isDue(const Tutorial& tutorial, const MenuOrder& order, const StallTable& table) {
    int level = table.level() + 1;
    if (tutorial.rules.arming == Arming::once) return order.from == level && !tutorial.isDone();
    if (order.from == level) return !tutorial.isDone() || level == 1;
    bool isInBand = order.from > 1 && repeatsNewsOf(order.from, table);
    return tutorial.rules.arming == Arming::band && isInBand && !tutorial.isDone();
}

// The first tutorial, up to the one that is due, that the player hasn't finished. The first level's doesn't count: it
// begins anew with each replay, so it is unfinished whenever the player has broken one off.
static const MenuOrder* oldestMissed(const MenuOrder& due, const StallTable& table) {
    const MenuOrder* oldest = &due;
    for (auto& order : table.order)
        if (auto* tutorial = Tutorial::find(order.lesson);
            tutorial && !tutorial->isDone() && order.from > 1 && order.from < oldest->from)
            oldest = &order;
    return oldest;
}

const MenuOrder* armTutorial(const StallTable& table) {
    TutorialCore::resetTutorial();
    for (auto* lesson : table.save().lessons()) lesson->settle();
    TutorialCore::tutorial = false;
    TutorialCore::canTouch = true;
    const MenuOrder* newest = nullptr;
    for (auto& order : table.order) {
        auto* tutorial = Tutorial::find(order.lesson);
        if (tutorial && isDue(*tutorial, order, table) && (!newest || order.from > newest->from)) newest = &order;
    }
    if (!newest) return nullptr;
    const MenuOrder* taught = Tutorial::find(newest->lesson)->rules.catchesUp ? oldestMissed(*newest, table) : newest;
    Tutorial::find(taught->lesson)->setDone(false);
    TutorialCore::handWaits = taught->from == table.level() + 1;
    TutorialCore::arm();
    return taught;
}

static void hide(const std::string& name) {
    if (auto* object = find(name)) object->setActive(false);
}

void hideWhatIsLocked(const StallTable& table) {
    for (std::size_t i = 0; i < table.item.size(); ++i) {
        const ItemLine& line = table.item[i];
        std::size_t steps = table.upgradeItem[i].level();
        bool isOwned = table.upgradeItem[i].unlock();
        if (steps < 2 || !isOwned) std::ranges::for_each(line.second, hide);
        for (std::size_t step = steps; step < line.onePerStep.size(); ++step) hide(line.onePerStep[step]);
        if (isOwned) continue;
        hide(line.name);
        std::ranges::for_each(line.brings, hide);
    }
}

void showUpgrades(const StallTable& table) {
    for (std::size_t i = 0; i < table.item.size(); ++i)
        for (auto& name : table.item[i].changes)
            if (auto* sprite = find(name) ? find(name)->get<Sprite>() : nullptr)
                sprite->drawing = drawingAfter(table.upgradeItem[i].level(), sprite->drawing);
}
