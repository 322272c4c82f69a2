#include "stall/engine/level/money_counter.h"

#include "foundation/moves.h"
#include "hud/counting_text.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"
#include "stall/engine/level/running_level.h"

static int goal(std::size_t star) { return RunningLevel::the() ? theLevel().coinsFor(star + 1) : 0; }

void MoneyCounter::enabled() {
    GUIManager::updatingPlayerInGameMoney.add(this, &MoneyCounter::updatePlayerCurrentMoney);
}

void MoneyCounter::disabled() { GUIManager::updatingPlayerInGameMoney.removeAllOf(this); }

void MoneyCounter::updatePlayerCurrentMoney(float, bool reset) {
    if (reset) {
        calculateMiniStarPosition();
        moneyInGame->amount = shown = 0;
    }
    float now = OtherData::moneyCollect();
    countText(*moneyInGameText, std::exchange(shown, now), now);
    float part = now >= goal(2) ? 1 : now / goal(2);
    motion::kill(*moneyInGame, &moneyInGame->amount);
    motion::to(*moneyInGame, moneyInGame->amount, part, 1);
    showStars();
}

void MoneyCounter::showStars() {
    for (std::size_t i = 0; i < ministars.size(); ++i) {
        bool isWon = goal(i) > 0 && OtherData::moneyCollect() >= goal(i);
        std::string drawing = isWon ? "star" : "star-empty";
        if (isWon && ministars[i]->drawing != drawing) moves::tap(ministars[i]->object());
        ministars[i]->drawing = drawing;
    }
}

void MoneyCounter::calculateMiniStarPosition() {
    if (goal(2) < 1) return;
    Rect bar = moneyInGame->bounds();
    for (std::size_t i = 0; i < ministars.size(); ++i)
        if (goal(i) > 0)
            ministars[i]->object().position.x = moneyInGame->object().position.x + bar.x + bar.w * goal(i) / goal(2);
}

void MoneyCounter::describe(Type<MoneyCounter>& type) {
    type.field("moneyInGame", &MoneyCounter::moneyInGame, "the bar")
        .field("moneyInGameText", &MoneyCounter::moneyInGameText)
        .field("ministars", &MoneyCounter::ministars, "three, along the bar");
}
