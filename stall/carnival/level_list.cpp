/*
 * Shows a button for each level of the running event and a notice that is renewed every second.
 * The event's levels are written into the Carnival's table before the buttons are copied from
 * their template. A tap goes through openLevel(), which asks the event for an obstacle and then
 * either hands over to the base list or shows the reason.
 */
#include "stall/carnival/level_list.h"

#include "engine/core/log.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "stall/carnival/client.h"

namespace carnival {

void CarnivalLevelList::started() {
    // Stands before the early return, so that the notice also speaks when there is no event and
    // the list stays empty.
    start(keepNotice());
    auto* event = CarnivalClient::currentEvent();
    if (!event) return;
    event->setUpTable();
    for (int index = 0; index < std::ssize(event->levels); ++index) {
        Object& plate = World::the().copy(*levelbutton, spacer.get());
        plate.rename("Level " + std::to_string(index + 1));
        plate.get<LevelButton>()->levelText->words = std::to_string(index + 1);
        // The button labelled 35 has index 34 and plays index 29, the level of button 30.
        plate.get<Button>()->onClick.add(this, [this, index] { openLevel(std::min(index, CarnivalEvent::lastLevel)); });
        plate.setActive(true);
    }
    size->scrollTo(0);
}

// The first case that fits wins: no event, then no menu or no levels, then orders left out, which
// are not mentioned once the event is over, and last the time.
static std::string noticeOf(const CarnivalEvent* event) {
    if (!event) return LocalizationManager::localize("Carnival_NoEvent");
    if (!event->menu() || event->levels.empty()) return LocalizationManager::localize("Carnival_Broken");
    bool isCut = std::ranges::any_of(event->levels, &EventLevel::isCut);
    return isCut && !event->isOver() ? LocalizationManager::localize("Carnival_OrdersLeftOut") : event->timeLeft();
}

Routine CarnivalLevelList::keepNotice() {
    for (;;) {
        notice->words = noticeOf(CarnivalClient::currentEvent());
        co_await seconds(1);
    }
}

void CarnivalLevelList::openLevel(int level) {
    auto* event = CarnivalClient::currentEvent();
    // Asked at the tap, not when the buttons are made, so the answer is that of this moment. It is
    // a key: the log gets it as it is, the player its translation.
    std::string obstacle = event->obstacleTo(level);
    if (obstacle.empty()) return LevelList::openLevel(level);
    report(event->menu() ? "Level " + std::to_string(level + 1) + " of the Carnival can't begin: " + obstacle
                         : "Error: Stall setup not complete");
    MessageBox::the().show(LocalizationManager::localize(obstacle), MessageBoxButtons::Ok);
}

void CarnivalLevelList::displayInformation() { GUIManager::the().changePanel(infoPanel); }

void CarnivalLevelList::describe(Type<CarnivalLevelList>& type) {
    type.base<LevelList>()
        .field("notice", &CarnivalLevelList::notice)
        .field("infoPanel", &CarnivalLevelList::infoPanel)
        .method("DisplayInfomation", &CarnivalLevelList::displayInformation);
}
}  // namespace carnival
