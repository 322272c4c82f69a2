#include "stall/engine/level/goal_panel.h"

#include "engine/scene/object.h"
#include "foundation/moves.h"
#include "foundation/texts/localization_manager.h"

void GoalPanel::created() {
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { showTitle(); });
}

void GoalPanel::showTitle() { level->words = LocalizationManager::localize("Level") + " " + std::to_string(number); }

Seconds GoalPanel::show(int levelNumber, int coinsNeeded) {
    constexpr Seconds stays = 5, leaves = 1.2f;
    object().setActive(true);
    number = levelNumber;
    showTitle();
    coins->words = std::to_string(coinsNeeded);

    backdrop->colour.a = 140;
    panel->position = {0, 1000};
    motion::move(*panel, {}, 0.5f);
    motion::punch(*panel, panel->position, {0, 100}, 1).delay(0.5f);
    motion::move(*panel, {0, -1300}, 0.5f).ease(Ease::inBack).delay(stays);
    motion::fade(*backdrop, 0, leaves).delay(stays).then([this] { object().setActive(false); });
    return stays + leaves;
}

void GoalPanel::describe(Type<GoalPanel>& type) {
    type.field("panel", &GoalPanel::panel)
        .field("backdrop", &GoalPanel::backdrop)
        .field("level", &GoalPanel::level)
        .field("coins", &GoalPanel::coins);
}
