#include "meta/map/stall_entrance.h"

#include "engine/draw/view.h"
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
#include "tables/stall_table.h"

static void say(const std::string& text) { MessageBox::the().show(text, MessageBoxButtons::Ok); }

// The first tap on a newer stall clears the items that an older version of the game may have left in the save.
static void prepareItemsOnce(const Stall& stall) {
    std::string key = stall.name + "FirstSetup";
    if (GameDataPlayerPrefs::hasKey(key)) return;
    GameDataPlayerPrefs::setInt(key, 1);
    for (auto& item : stall.save().upgradeItemRecords) {
        item.level = 0;
        item.unlock = false;
    }
    // Levels unlock foods and utensils again, but not the dining room.
    for (auto& thing : StallTable::of(stall.name).upgradeInteriorItem) thing.unlock() = thing._unlock;
}

// What is still to be done for the stall: levels of the one before it, and then its stars or gems.
static std::string refusalOf(ShopName shop) {
    const Stall& stall = stallOf(shop);
    std::string text = LocalizationManager::localize(stall.refusal);
    if (!stall.isLocked()) return text;
    const char* then = ShopRequirements::takesOnlyGems(shop) ? "Map_ThenGems" : "Map_ThenStarsOrGems";
    return text + " " +
           withValues(LocalizationManager::localize(then), {LocalizationManager::localize(stallOf(stall.before).name),
                                                            std::to_string(ShopRequirements::gemPrice(shop))});
}

static void unlockByStars(ShopName shop) {
    const Stall& stall = stallOf(shop);
    if (!stall.isLocked() || ShopRequirements::takesOnlyGems(shop) || !ShopRequirements::hasStarsFor(shop)) return;
    SaveData::gameData().*stall.lock = false;
}

static bool liesUnderSideButtons(const StallIcon* icon) {
    const Vec2 column = Vec2{140, 930} * view::pixel();  // of the HUD, in the screen's upper right corner
    return touch(icon->onScreen(), {view::screen().x - column.x, 0, column.x, column.y});
}

// The last open stall along the road comes to the middle, or as near as leaves no house under the HUD's buttons.
static void showNewestStall(PanWithMouse& map) {
    auto icons = World::the().all<StallIcon>();
    float x = 0;
    for (auto* icon : icons)
        if (icon->isOpen() && icon->shop != ShopName::Carnival) x = icon->object().worldPosition().x;
    for (float aside = 0; aside < 4; aside += 0.1f)
        for (float place : {x + aside, x - aside}) {
            map.jumpTo(place);
            if (std::ranges::none_of(icons, liesUnderSideButtons)) return;
        }
    map.jumpTo(x);
}

void StallEntrance::started() {
    CountdownTimer::setCountdownName();
    if (auto* map = find<PanWithMouse>()) showNewestStall(*map);
}

bool StallEntrance::leadsInto(ShopName shop) const {
    return debugBuild || (shop != ShopName::Bakery && shop != ShopName::Pizza);
}

bool StallEntrance::isFree() {
    return World::the().scene() == "MainMenu" && !Loading::isLoading() && !TutorialCore::tutorial &&
           !GUIManager::the().panelOpened();
}

void StallEntrance::icon(ShopName shop) {
    const Stall& stall = stallOf(shop);
    if (!ShopRequirements::canPlay(shop)) {
        // From Dimsum on, a refusal locks a stall again, so that it asks for stars or gems when its turn comes. This
        // goes by the number, for Sarawak does so too and isn't `newer`.
        if (shop >= ShopName::Dimsum) SaveData::gameData().*stall.lock = true;
        StallIcon::showAll();
        return say(refusalOf(shop));
    }

    unlockByStars(shop);
    // No save notes a first tap on the Indian stall, so this would take from its players what they have bought.
    if (stall.newer && shop != ShopName::Indian) prepareItemsOnce(stall);
    StallIcon::showAll();
    if (stall.isLocked())
        gemPanel->open(shop);
    else
        board->open(shop);
}

void StallEntrance::describe(Type<StallEntrance>& type) {
    type.field("board", &StallEntrance::board)
        .field("gemPanel", &StallEntrance::gemPanel)
        .field("debugBuild", &StallEntrance::debugBuild, "false: the boards of Bakery and Pizza lead nowhere");
}
