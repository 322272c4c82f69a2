#include "stall/boutique/menus.h"

#include "engine/core/numbers.h"
#include "engine/scene/scene_file.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"
#include "stall/boutique/places.h"
#include "stall/engine/level/running_level.h"

namespace boutique {
// Only levels that brought more than the coins of their first star are counted. While that makes fewer than the number
// of the level just won, one is added.
void BoutiqueResult::keepResult() {
    LevelResult::keepResult();
    if (!starsWon) return;
    const RunningLevel& level = *RunningLevel::the();
    auto& rows = level.table().levelScoreData.levelScoring;
    float& won = level.table().save().level;
    won = std::ranges::count_if(rows, [](auto& row) { return row.playerHighScore() > row.scoreStar1; });
    if (int number = level.row().level; number < std::ssize(rows) && won < number) won += 1;
}

// Only a save from elsewhere holds this key. It must not keep its player from playing where that scene is missing.
void BoutiqueLevelList::openLevel(int level) {
    const std::string detour = "UpgradeScene";
    if (!GameDataPlayerPrefs::hasKey("BoutiqueFirstTimeUpgrade") || !scenes::exists(detour))
        return LevelList::openLevel(level);
    StallTable::here().setLevel(level);
    GUIManager::the().openScene(detour);
}

void BoutiqueItemShop::started() {
    unlockBasics();
    ItemShop::started();
}

void BoutiqueItemShop::showOffer() {
    ItemShop::showOffer();
    auto* step = item->nextStep();
    timeNow->words = toText(item->searchingTimeNow());
    timeAfter->words = toText(item->searchingTimeNow() - (step ? step->secondBenefit : 0));
}

void BoutiqueItemShop::purchased() { ++StallTable::here().save().numberupgradeItem; }

void BoutiqueItemShop::describe(Type<BoutiqueItemShop>& type) {
    type.base<ItemShop>().field("timeNow", &BoutiqueItemShop::timeNow).field("timeAfter", &BoutiqueItemShop::timeAfter);
}

void BoutiqueInteriorShop::started() {
    unlockBasics();
    InteriorShop::started();
}

// What a level brings can't be bought before.
bool BoutiqueInteriorShop::isForSale(const UpgradeItem& thing) const { return thing.unlock() || thing.from == 1; }

std::string BoutiqueInteriorShop::promise(const UpgradeItem& thing) const {
    if (thing.givesPatience()) return InteriorShop::promise(thing);
    if (!thing.unlock()) return LocalizationManager::localize("AddMore");
    Seconds saved = workTime(thing, thing.level()) - workTime(thing, thing.level() + 1);
    return withValues(LocalizationManager::localize(saved > 0 ? "Boutique_Quicker" : "Boutique_Finer"),
                      {toText(saved)});
}

void BoutiqueInteriorShop::build(const UpgradeItem& thing) {
    if (std::exchange(thing.unlock(), true)) InteriorShop::build(thing);
}
}  // namespace boutique
