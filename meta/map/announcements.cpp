#include "meta/map/announcements.h"

#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/map/shop_requirements.h"
#include "meta/map/stall_icon.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "save/save_data.h"
#include "tables/stalls.h"

void Announcements::created() {
    Loading::loadedEvent.add(this, [this](const std::string&) { arrive(); });
    TutorialCore::heardEvent.add(this, [this](const std::string& tutorial) {
        if (tutorial == "newStall") GameDataPlayerPrefs::setString("NewStallRelease", newStall->name());
    });
}

void Announcements::arrive() {
    // Stars are won between two visits; the first one after the start has none to tell of.
    if (std::exchange(wasHere, true) && ShopRequirements::checkUnlockRequirement()) return;
    if (TutorialCore::tutorial) return;
    auto& kitchen = SaveData::gameData().kitchenData;
    for (auto* told : {&kitchen.tutorialMenu, &kitchen.tutoriallLevel, &kitchen.tutorialKitchenUpgrade,
                       &kitchen.tutorialInteriorUpgrade, &kitchen.tutorialNewStallBurger})
        told->settle();
    // Who has won nothing yet is shown the way to the Kitchen, and hears of no other stall.
    if (!kitchen.tutorialMenu.done() || kitchen.totalstar == 0) {
        if (!kitchen.tutorialMenu.done()) TutorialCore::begin("firstVisit");
        start(pointTheWay());
        return;
    }
    if (!kitchen.tutorialNewStallBurger.done()) return TutorialCore::begin("newBurgerStall");

    if (OtherData::tidyTutorialNewStall()) return;
    if (!newStall || GameDataPlayerPrefs::getString("NewStallRelease", "") == newStall->name()) return;
    TutorialCore::begin("newStall");
    if (auto* panner = find<PanWithMouse>()) start(showNewStall(panner));
}

// A finger that slips while it taps the words away would stop the map half-way.
Routine Announcements::showNewStall(Ref<PanWithMouse> map) {
    map->heedsFinger = false;
    map->glideTo(newStall->worldPosition().x);
    co_await until([] { return !TutorialCore::tutorial; });
    if (map) map->heedsFinger = true;
}

Routine Announcements::pointTheWay() {
    co_await until([] { return !TutorialCore::tutorial; });
    if (playArrow) playArrow->setActive(true);
}

void Announcements::describe(Type<Announcements>& type) {
    type.field("newStall", &Announcements::newStall, "the newest one on the map, announced once")
        .field("playArrow", &Announcements::playArrow);
}
