/*
 * Carries the chosen level from the stall's table into the play scene. initializeLevelData copies
 * goals, times and limits to the shared GameplayData and gives utensils the drawings of their
 * upgrades; cooking times come from the stall's own setCookingTimes. unlockable then hands out
 * what the level brings, decides whether a tutorial runs, and hides what is still locked.
 * Throughout, item and upgradeItem are read as parallel lists, so the same index must mean the
 * same utensil in both.
 */
#include "stall/engine/table/stall_level.h"

#include "engine/core/named.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/other_data.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/level/dish_plan.h"

std::string drawingAfter(int steps, const std::string& drawing) {
    std::string plain = drawing;
    // Cuts off an earlier number so that endings don't pile up: "pot-2" after two steps becomes
    // "pot-3", not "pot-2-3". The size is tested before plain[dash] is read, since the subtraction
    // wraps round for names under two letters.
    if (auto dash = plain.size() - 2; plain.size() > 2 && plain[dash] == '-' && std::isdigit(plain.back()))
        plain.resize(dash);
    return steps < 1 ? drawing : plain + "-" + std::to_string(std::min(steps, 2) + 1);
}

// One a scene.
void StallLevel::created() {
    if (auto* first = find<StallLevel>(); first && first != this) object().destroy();
}

void StallLevel::resetEquipment() { GameplayData::clearCounter(); }

Seconds StallLevel::cookingTime(std::size_t row) const {
    // A row that the table lacks counts as no time, so sums over several rows still work.
    return row < stall.maxCookTime.size() ? stall.maxCookTime[row].maxTime() : 0;
}

void StallLevel::initializeLevelData() {
    const LevelScoring& row = stall.levelScoreData.levelScoring.at(stall.level());
    GameplayData::ScoreStar1 = row.scoreStar1;
    GameplayData::ScoreStar2 = row.scoreStar2;
    GameplayData::ScoreStar3 = row.scoreStar3;
    GameplayData::waitTime = row.customerWaitTime + calculateWaitTimeCustomer();
    GameplayData::timer = row.timeLevel;
    GameplayData::maxClick = row.maxClick;
    setCookingTimes();
    // Without a plan, both numbers keep the values they had.
    if (auto& plan = DishSetupController::Instance) {
        GameplayData::maxDishOrdered = plan->dishType().size();
        GameplayData::noCustomer = plan->customerCount();
    }

    OtherData::moneyCollect() = 0;
    // Switched on again, it places its stars by the new goals.
    if (auto& coins = GUIManager::the().moneyInGame) coins->setActive(false), coins->setActive(true);

    // The new drawing is derived from the one the object shows now, then given to all active
    // objects of that name.
    for (std::size_t i = 0; i < stall.item.size(); ++i)
        for (auto& name : stall.item[i].changes)
            if (auto* object = find(name))
                if (auto* sprite = object->get<Sprite>())
                    updateSprite(name, drawingAfter(stall.upgradeItem[i].level(), sprite->drawing));
}

Seconds StallLevel::calculateWaitTimeCustomer() {
    Seconds more = 0;
    for (auto& item : stall.upgradeInteriorItem) {
        int level = item.level();
        // Only the last three steps reached count: level 5 adds steps 2, 3 and 4 by index, level 2
        // adds 0 and 1, level 0 nothing.
        for (int step = std::max(level - 3, 0); step < level; ++step) more += item.upgradeStat[step].benefit;
    }
    return more;
}

void StallLevel::updateSprite(const std::string& name, const std::string& drawing) {
    World::the().forAllActive([&](Object& object) {
        if (object.name() != name) return;
        if (auto* sprite = object.get<Sprite>()) sprite->drawing = drawing;
    });
}

void StallLevel::unlockable() {
    TutorialCore::resetTutorial();
    // Comes before unlocking(), which would otherwise hide the things this level has just brought.
    for (auto& name : stall.unlockedAt(stall.level())) checkUpgradeItem(name);
    TutorialCore::tutorial = teaches();
    TutorialCore::canTouch = !TutorialCore::tutorial;
    if (auto& menu = GUIManager::the().menuBtn; menu && TutorialCore::tutorial) menu->interactable = false;
    unlocking();
}

// New things are taught in the levels that bring them. The first level is always played with its tutorial, and alone
// has it.
bool StallLevel::teaches() {
    // level counts from 1 here, as news does, while the table's own level counts from 0.
    int level = stall.level() + 1, news = stall.lastWithNews(stall.level());
    if (news == 1 && level > 1) return false;
    for (auto& order : stall.order) {
        auto* tutorial = order.from == news ? Tutorial::find(order.lesson) : nullptr;
        if (!tutorial) continue;
        for (auto* lesson : stall.save().lessons()) {
            if (!lesson->isKeptUnder(tutorial->key)) continue;
            // Undone before done() is read, so replaying level 1 teaches again.
            if (level == 1) lesson->setDone(false);
            // If news came in level 5 and its lesson is still undone in level 6, it is taught
            // there too, but with handWaits false.
            TutorialCore::handWaits = level == news;
            return !lesson->done();
        }
    }
    return false;
}

void StallLevel::checkUpgradeItem(const std::string& name) {
    auto* item = findNamed(stall.upgradeItem, name);
    // Leaving early for an item already unlocked keeps unlockItem from counting it twice. Unknown
    // names are ignored.
    if (!item || item->unlock()) return;
    item->unlock() = true;
    ++item->save().unlockItem;
}

void StallLevel::unlocking() {
    auto hide = [](const std::string& name) {
        if (auto* object = find(name)) object->setActive(false);
    };
    for (std::size_t i = 0; i < stall.item.size(); ++i) {
        // The objects in second appear from level 2 on, even if the item itself is unlocked.
        if (stall.upgradeItem[i].level() < 2) std::ranges::for_each(stall.item[i].second, hide);
        if (stall.upgradeItem[i].unlock()) continue;
        hide(stall.item[i].name);
        std::ranges::for_each(stall.item[i].brings, hide);
    }
}
