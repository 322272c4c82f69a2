/*
 * Decides what a tap on a stall of the map leads to: a refusal, a note that it is coming soon, the
 * gem panel or the board. icon() goes through these in that order and brings the stall's lock in
 * the save up to date on the way, before the lock makes the last choice. At the start the map is
 * moved to the last open stall if that is out of sight.
 */
#include "meta/map/main_menu_buttons_controller.h"

#include "engine/scene/world.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/map/pan_with_mouse.h"
#include "meta/map/shop_requirements.h"
#include "meta/map/stall_icon.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/countdown_timer.h"
#include "save/game_data_player_prefs.h"

static void say(const std::string& text) { MessageBox::the().show(text, MessageBoxButtons::Ok); }

// Whatever an older version of the game may have left there.
static void prepareItemsOnce(const Stall& stall) {
    // One key for each stall, so the records are reset a single time and whatever the player buys
    // afterwards stays.
    std::string key = stall.name + "FirstSetup";
    if (GameDataPlayerPrefs::hasKey(key)) return;
    GameDataPlayerPrefs::setInt(key, 1);
    for (auto& item : stall.save().upgradeItemRecords) item.level = 0, item.unlock = false;
}

void MainMenuButtonsController::started() {
    CountdownTimer::initialize();  // notes the event in the save
    // On a narrow screen the newest stall may lie outside.
    StallIcon* newest = nullptr;
    // The last open icon in the order of all() wins.
    for (auto* icon : World::the().all<StallIcon>())
        if (icon->isOpen()) newest = icon;
    auto* map = find<PanWithMouse>();
    if (newest && map && !map->sees(newest->object())) map->glideTo(newest->object().worldPosition().x);
}

// Free means that the map is the running scene and that no loading, tutorial or panel is in the
// way.
bool MainMenuButtonsController::isFree() {
    return World::the().scene() == "MainMenu" && !Loading::isLoading() && !TutorialCore::tutorial &&
           !GUIManager::the().panelOpened();
}

void MainMenuButtonsController::icon(ShopName shop) {
    const Stall& stall = stallOf(shop);
    // Refused stalls end here. From Dimsum on they are also locked again, even if they were open
    // before.
    if (!ShopRequirements::canPlay(shop)) {
        if (shop >= ShopName::Dimsum)
            SaveData::gameData().*stall.lock = true;  // the first ones stay open once they are
        StallIcon::showAll();
        return say(LocalizationManager::localize(stall.refusal));
    }
    if (!stall.isBuilt())
        return say(withValues(LocalizationManager::localize("Message_ComingSoon"),
                              {LocalizationManager::localize(stall.name)}));

    // Must come before the choice at the end: a stall whose stars have just been reached then
    // opens its board at once instead of asking for gems.
    if (stall.isLocked() && ShopRequirements::hasStarsFor(shop)) SaveData::gameData().*stall.lock = false;
    if (stall.newer && shop != ShopName::Indian) prepareItemsOnce(stall);
    // After the lock may have changed, so that the icons are shown with its new state.
    StallIcon::showAll();
    stall.isLocked() ? gemPanel->open(shop) : board->open(shop);
}

void MainMenuButtonsController::describe(Type<MainMenuButtonsController>& type) {
    type.field("board", &MainMenuButtonsController::board).field("gemPanel", &MainMenuButtonsController::gemPanel);
}
