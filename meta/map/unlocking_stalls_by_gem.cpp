/*
 * Offers a locked stall for gems and opens its lock once they are paid. open() fills the panel and
 * remembers the stall, which gemPurchase() then relies on, as it takes no argument. After a
 * purchase the icons are redrawn and the stall's board follows.
 */
#include "meta/map/unlocking_stalls_by_gem.h"

#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/map/shop_requirements.h"
#include "meta/map/stall_entrance.h"
#include "meta/map/stall_icon.h"

void UnlockingStallsByGem::open(ShopName wanted) {
    shop = wanted;
    auto name = [](ShopName shop) { return LocalizationManager::localize(stallOf(shop).name); };
    picture->drawing = "stall-" + stallOf(shop).file;
    title->words = name(shop);
    const char* offer = ShopRequirements::takesOnlyGems(shop) ? "Map_OpenOnlyForGems" : "Map_OpenForGems";
    words->words = withValues(LocalizationManager::localize(offer), {name(stallOf(shop).before)});
    numberOfGemTexts->words = std::to_string(ShopRequirements::gemPrice(shop));
    GUIManager::the().changePanel(object());
}

void UnlockingStallsByGem::gemPurchase() {
    const Stall& stall = stallOf(shop);
    // The lock is checked before paying, so a second tap on an opened stall costs nothing. The
    // price is worked out anew, so a countdown that started or ended since open() counts.
    if (!stall.isLocked() || !GUIManager::the().buyWithGems(ShopRequirements::gemPrice(shop))) return;
    SaveData::gameData().*stall.lock = false;
    SoundHandler::playSound("reward");
    StallIcon::showAll();
    if (auto* map = find<StallEntrance>()) map->board->open(shop);
}

void UnlockingStallsByGem::describe(Type<UnlockingStallsByGem>& type) {
    type.field("picture", &UnlockingStallsByGem::picture)
        .field("title", &UnlockingStallsByGem::title)
        .field("words", &UnlockingStallsByGem::words)
        .field("numberOfGemTexts", &UnlockingStallsByGem::numberOfGemTexts, "the price")
        .method("GemPurchase", &UnlockingStallsByGem::gemPurchase);
}
