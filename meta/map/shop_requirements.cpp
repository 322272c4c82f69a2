/*
 * Decides whether a stall may be entered and whether its lock opens, both by what the player did
 * in the stall named by `before`. Entering counts levels there, while the lock asks for stars. The
 * checks read the save anew on every call, and checkUnlockRequirement writes to it through the
 * member pointer `stall.lock`.
 */
#include "meta/map/shop_requirements.h"

#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "meta/map/stall_icon.h"
#include "save/countdown_timer.h"
#include "tables/stall_table.h"

static constexpr int allStars = 90;

static int levelsPlayed(const Stall& stall) {
    StallRecord& record = stall.save();
    if (!stall.newer) return record.getCompletedLevelsCount();
    // Only records whose unlock is exactly 1 count here; other values don't.
    return static_cast<int>(std::ranges::count(record.levelScoreRecord, 1, &LevelScoreRecord::unlock));
}

bool ShopRequirements::canPlay(ShopName shop) {
    const Stall& stall = stallOf(shop);
    if (!stall.lock) return true;
    if (shop == ShopName::Snack && CountdownTimer::isRunning()) return true;
    return levelsPlayed(stallOf(stall.before)) >= stall.levelsBefore;
}

bool ShopRequirements::hasStarsFor(ShopName shop) {
    const Stall& before = stallOf(stallOf(shop).before);
    return StallTable::of(before.name).levelScoreData.collectedStars() >= allStars;
}

int ShopRequirements::gemPrice(ShopName shop) { return CountdownTimer::isRunning() ? 0 : stallOf(shop).gems; }

bool ShopRequirements::checkUnlockRequirement() {
    auto open = [](ShopName shop) {
        const Stall& stall = stallOf(shop);
        bool opens = stall.isLocked() && hasStarsFor(shop);
        if (opens) SaveData::gameData().*stall.lock = false;
        return opens;
    };
    using enum ShopName;
    // The order decides which stall opens first. The loop returns after one message, so others
    // wait for the next call.
    for (auto shop :
         {Boutique, Breakfast, Snack, Burger, Sarawak, Dimsum, Indian, LokLok, Bakery, Pizza, NewNasiLemak}) {
        if (!open(shop)) continue;
        std::string news = stallOf(shop).opened;
        // This second open() also writes Breakfast's lock, so both stalls share one message.
        if (shop == Boutique && open(Breakfast)) news = "Message_BoutiqueAndBreakfastStallUnlockedByStar";
        MessageBox::the().show(LocalizationManager::localize(news), MessageBoxButtons::Ok);
        StallIcon::showAll();
        return true;
    }
    return false;
}
