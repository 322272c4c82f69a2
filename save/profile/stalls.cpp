/*
 * Holds one fixed table of the stalls and answers from it in both directions: from a stall's
 * number to its scenes, and from a scene's name back to the stall. The searches compare whole
 * names, one entry after another.
 */
#include "save/profile/stalls.h"

// The order must be that of ShopName, whose number is the index here: Snack is 3, and entry 3 is
// "MalaySnack". An entry that ends without a lock gets nullptr.
static constexpr std::array<Stall, 15> stalls{{
    {"Kitchen", "CookingScene", "LevelSelect", "UpgradeKitchen", "UpgradeInteriorKitchenScene"},
    {"Boutique", "BoutiqueScene", "BoutiqueLevelSelect", "UpgradeBoutique", "UpgradeInteriorBoutique", &GameData::isBoutiqueLock},
    {"Breakfast", "BreakfastScene", "BreakfastLevelSelect", "UpgradeBreakfast", "UpgradeInteriorBreakfast", &GameData::isBreakfastLock},
    {"MalaySnack", "MalaySnackScene", "MalaySnackLevelSelect", "UpgradeSnack", "UpgradeInteriorSnack", &GameData::isSnackLock},
    {"Grill", "GrillScene", "GrillLevelSelect", "UpgradeGrill", "UpgradeInteriorGrill", &GameData::isGrillLock},
    {"Noodles", "NoodlesScene", "NoodlesLevelSelect", "UpgradeNoodles", "UpgradeInteriorNoodles", &GameData::isNoodlesLock},
    {"Burger", "BurgerScene", "BurgerLevelSelect", "UpgradeBurger", "UpgradeInteriorBurger", &GameData::isBurgerLock},
    {"Dimsum", "DimsumScene", "DimsumLevelSelect", "UpgradeDimsum", "UpgradeInteriorDimsum", &GameData::isDimsumLock},
    {"Sarawak", "SarawakScene", "SarawakLevelSelect", "UpgradeSarawak", "UpgradeInteriorSarawak", &GameData::isSarawakLock},
    {"Indian", "IndianScene", "IndianLevelSelect", "UpgradeIndian", "UpgradeInteriorIndian", &GameData::isIndianLock},
    {"LokLok", "LokLokScene", "LokLokLevelSelect", "UpgradeLokLok", "UpgradeInteriorLokLok", &GameData::isLokLokLock},
    {"Bakery", "BakeryScene", "BakeryLevelSelect", "UpgradeBakery", "UpgradeInteriorBakery", &GameData::isBakeryLock},
    {"Pizza", "PizzaScene", "PizzaLevelSelect", "UpgradePizza", "UpgradeInteriorPizza", &GameData::isPizzaLock},
    {"NewNasiLemak", "NewNasiLemakScene", "", "", "", &GameData::isNewNasiLemakLock},
    {"Carnival", "CarnivalScene", "", "", "UpgradeInteriorCarnival"},
}};

const Stall& stallOf(ShopName shop) { return stalls[static_cast<std::size_t>(shop)]; }
// The pointer leads into the static table, so it stays valid and is not the caller's to delete.
const Stall* stallPlayedIn(std::string_view scene) {
    auto found = std::ranges::find(stalls, scene, &Stall::play);
    return found == stalls.end() ? nullptr : &*found;
}

// stallPlayedIn() does find the scene of NewNasiLemak, so it has to be ruled out separately.
bool isPlayScene(std::string_view scene) {
    return scene != stallOf(ShopName::NewNasiLemak).play && stallPlayedIn(scene);
}
// NewNasiLemak has an empty interior, so without the first test an empty scene name would match
// it.
bool isInteriorScene(std::string_view scene) {
    return !scene.empty() && std::ranges::find(stalls, scene, &Stall::interior) != stalls.end();
}
