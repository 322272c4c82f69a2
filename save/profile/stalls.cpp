#include "save/profile/stalls.h"

static constexpr std::array<Stall, 15> stalls{{
    {"CookingScene", "LevelSelect", "UpgradeKitchen", "UpgradeInteriorKitchenScene"},
    {"BoutiqueScene", "BoutiqueLevelSelect", "UpgradeBoutique", "UpgradeInteriorBoutique", &GameData::isBoutiqueLock},
    {"BreakfastScene", "BreakfastLevelSelect", "UpgradeBreakfast", "UpgradeInteriorBreakfast", &GameData::isBreakfastLock},
    {"MalaySnackScene", "MalaySnackLevelSelect", "UpgradeSnack", "UpgradeInteriorSnack", &GameData::isSnackLock},
    {"GrillScene", "GrillLevelSelect", "UpgradeGrill", "UpgradeInteriorGrill", &GameData::isGrillLock},
    {"NoodlesScene", "NoodlesLevelSelect", "UpgradeNoodles", "UpgradeInteriorNoodles", &GameData::isNoodlesLock},
    {"BurgerScene", "BurgerLevelSelect", "UpgradeBurger", "UpgradeInteriorBurger", &GameData::isBurgerLock},
    {"DimsumScene", "DimsumLevelSelect", "UpgradeDimsum", "UpgradeInteriorDimsum", &GameData::isDimsumLock},
    {"SarawakScene", "SarawakLevelSelect", "UpgradeSarawak", "UpgradeInteriorSarawak", &GameData::isSarawakLock},
    {"IndianScene", "IndianLevelSelect", "UpgradeIndian", "UpgradeInteriorIndian", &GameData::isIndianLock},
    {"LokLokScene", "LokLokLevelSelect", "UpgradeLokLok", "UpgradeInteriorLokLok", &GameData::isLokLokLock},
    {"BakeryScene", "BakeryLevelSelect", "UpgradeBakery", "UpgradeInteriorBakery", &GameData::isBakeryLock},
    {"PizzaScene", "PizzaLevelSelect", "UpgradePizza", "UpgradeInteriorPizza", &GameData::isPizzaLock},
    {"NewNasiLemakScene", "", "", "", &GameData::isNewNasiLemakLock},
    {"CarnivalScene", "", "", "UpgradeInteriorCarnival"},
}};

const Stall& stallOf(ShopName shop) { return stalls[static_cast<std::size_t>(shop)]; }

bool isPlayScene(std::string_view scene) {
    return scene != stallOf(ShopName::NewNasiLemak).play && std::ranges::find(stalls, scene, &Stall::play) != stalls.end();
}
bool isInteriorScene(std::string_view scene) {
    return !scene.empty() && std::ranges::find(stalls, scene, &Stall::interior) != stalls.end();
}
