#include "stall/carnival/level_list.h"

#include "engine/core/log.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "stall/carnival/data_manager.h"

namespace carnival {

void LevelManager_Carnival::started() {
    start(keepNotice());
    auto* event = DataManager_Carnival::currentEvent();
    if (!event) return;
    event->setUpTable();
    for (int index = 0; index < std::ssize(event->levels); ++index) {
        Object& plate = World::the().copy(*levelbutton, spacer.get());
        plate.rename("Level " + std::to_string(index + 1));
        plate.get<LevelButton>()->levelText->words = std::to_string(index + 1);
        plate.get<Button>()->onClick.add(this,
                                         [this, index] { openLevel(std::min(index, Event_Carnival::lastLevel)); });
        plate.setActive(true);
    }
    size->scrollTo(0);
}

static std::string noticeOf(const Event_Carnival* event) {
    if (!event) return LocalizationManager::localize("Carnival_NoEvent");
    if (!event->menu() || event->levels.empty()) return LocalizationManager::localize("Carnival_Broken");
    bool isCut = std::ranges::any_of(event->levels, &Level_Carnival::isCut);
    return isCut && !event->isOver() ? LocalizationManager::localize("Carnival_OrdersLeftOut") : event->timeLeft();
}

Routine LevelManager_Carnival::keepNotice() {
    for (;;) {
        notice->words = noticeOf(DataManager_Carnival::currentEvent());
        co_await seconds(1);
    }
}

void LevelManager_Carnival::openLevel(int level) {
    auto* event = DataManager_Carnival::currentEvent();
    std::string obstacle = event->obstacleTo(level);
    if (obstacle.empty()) return LevelList::openLevel(level);
    report(event->menu() ? "Level " + std::to_string(level + 1) + " of the Carnival can't begin: " + obstacle
                         : "Error: Stall setup not complete");
    MessageBox::the().show(LocalizationManager::localize(obstacle), MessageBoxButtons::Ok);
}

void LevelManager_Carnival::displayInformation() { GUIManager::the().changePanel(infoPanel); }

void LevelManager_Carnival::describe(Type<LevelManager_Carnival>& type) {
    type.base<LevelList>()
        .field("notice", &LevelManager_Carnival::notice)
        .field("infoPanel", &LevelManager_Carnival::infoPanel)
        .method("DisplayInfomation", &LevelManager_Carnival::displayInformation);
}
}  // namespace carnival
