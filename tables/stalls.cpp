/*
 * Keeps one row for each stall in a constant table and finds rows by number, name or scene. The
 * rows must stand in the order of ShopName, for stallOf() takes the number as an index and
 * namesOf() the index as the number. A row holds a function that fetches its record, so building
 * the table does not touch the save. A field that a row leaves out has the default of Stall:
 * Breakfast names no stall before it and so depends on 30 levels of the Kitchen. References handed
 * out point into the table.
 */
#include "tables/stalls.h"

#include "engine/core/suggest.h"
#include "engine/scene/world.h"

// Each member given as the template argument makes a function of its own without parameters, which
// is what .save takes. The record is looked up anew at every call, so the result belongs to the
// save in use at that moment.
template <auto record>
static StallRecord& saveOf() {
    return SaveData::gameData().*record;
}

// The Carnival keeps nothing in the player's file.
static StallRecord& notSaved() {
    // One record serves all callers: it is made at the first call, and what is written to it lasts
    // until the program ends.
    static StallRecord record;
    return record;
}

// No lock costs more than 12 gems: so many come for free while a stall is played, and in two days more.
// clang-format off
static const std::array<Stall, 15> stalls{{
    {.name = "Kitchen", .file = "kitchen", .save = saveOf<&GameData::kitchenData>,
     .play = "CookingScene", .levels = "LevelSelect",
     .shop = "UpgradeKitchen", .interior = "UpgradeInteriorKitchenScene"},
    {.name = "Boutique", .file = "boutique", .save = saveOf<&GameData::boutiqueData>,
     .play = "BoutiqueScene", .levels = "BoutiqueLevelSelect",
     .shop = "UpgradeBoutique", .interior = "UpgradeInteriorBoutique",
     .lock = &GameData::isBoutiqueLock, .levelsBefore = 1, .gems = 5,
     .refusal = "Message_CompleteKitchenToPlayBoutique", .opened = "Message_BoutiqueStallUnlockedByStar"},
    {.name = "Breakfast", .file = "breakfast", .save = saveOf<&GameData::breakfastData>,
     .play = "BreakfastScene", .levels = "BreakfastLevelSelect",
     .shop = "UpgradeBreakfast", .interior = "UpgradeInteriorBreakfast",
     .lock = &GameData::isBreakfastLock, .gems = 8, .refusal = "Message_CompleteKitchenToPlayBreakfast",
     .opened = "Message_BreakfastStallUnlockedByStar"},
    {.name = "MalaySnack", .file = "snack", .save = saveOf<&GameData::malaySnackData>,
     .play = "MalaySnackScene", .levels = "MalaySnackLevelSelect",
     .shop = "UpgradeSnack", .interior = "UpgradeInteriorSnack",
     .lock = &GameData::isSnackLock, .before = ShopName::Breakfast, .gems = 10,
     .refusal = "Message_CompleteBreakfastToPlaySnack", .opened = "Message_MalaySnackStallUnlockedByStar"},
    {.name = "Grill", .file = "grill", .save = saveOf<&GameData::grillData>,
     .play = "GrillScene", .levels = "GrillLevelSelect", .shop = "UpgradeGrill", .interior = "UpgradeInteriorGrill",
     .lock = &GameData::isGrillLock, .before = ShopName::Breakfast, .gems = 10,
     .refusal = "Message_CompleteBreakfastToPlayGrill"},
    {.name = "Noodles", .file = "noodles", .save = saveOf<&GameData::noodlesData>,
     .play = "NoodlesScene", .levels = "NoodlesLevelSelect",
     .shop = "UpgradeNoodles", .interior = "UpgradeInteriorNoodles",
     .lock = &GameData::isNoodlesLock, .before = ShopName::Grill, .gems = 12,
     .refusal = "Message_CompleteGrillToPlayNoodles"},
    {.name = "Burger", .file = "burger", .save = saveOf<&GameData::burgerData>,
     .play = "BurgerScene", .levels = "BurgerLevelSelect",
     .shop = "UpgradeBurger", .interior = "UpgradeInteriorBurger",
     .lock = &GameData::isBurgerLock, .before = ShopName::Snack, .gems = 12,
     .refusal = "Message_CompleteSnackToPlayBurger", .opened = "Message_BurgerStallUnlockedByStar"},
    {.name = "Dimsum", .file = "dimsum", .save = saveOf<&GameData::dimsumData>, .newer = true,
     .play = "DimsumScene", .levels = "DimsumLevelSelect",
     .shop = "UpgradeDimsum", .interior = "UpgradeInteriorDimsum",
     .lock = &GameData::isDimsumLock, .before = ShopName::Burger, .gems = 12,
     .refusal = "Message_CompleteBurgerToPlayDimsum", .opened = "Message_DimsumUnlockedByStar"},
    {.name = "Sarawak", .file = "sarawak", .save = saveOf<&GameData::sarawakData>,
     .play = "SarawakScene", .levels = "SarawakLevelSelect",
     .shop = "UpgradeSarawak", .interior = "UpgradeInteriorSarawak",
     .lock = &GameData::isSarawakLock, .before = ShopName::Burger, .gems = 12,
     .refusal = "Message_CompleteBurgerToPlaySarawak", .opened = "Message_SarawakStallUnlockedByStar"},
    {.name = "Indian", .file = "indian", .save = saveOf<&GameData::indianData>, .newer = true,
     .play = "IndianScene", .levels = "IndianLevelSelect",
     .shop = "UpgradeIndian", .interior = "UpgradeInteriorIndian",
     .lock = &GameData::isIndianLock, .before = ShopName::Sarawak, .gems = 12,
     .refusal = "Message_CompleteSarawakToPlayIndian", .opened = "Message_IndianUnlockedByStar"},
    {.name = "LokLok", .file = "loklok", .save = saveOf<&GameData::lokLokData>, .newer = true,
     .play = "LokLokScene", .levels = "LokLokLevelSelect",
     .shop = "UpgradeLokLok", .interior = "UpgradeInteriorLokLok",
     .lock = &GameData::isLokLokLock, .before = ShopName::Indian, .gems = 12,
     .refusal = "Message_CompleteIndianToPlayLokLok", .opened = "Message_LokLokUnlockedByStar"},
    {.name = "Bakery", .file = "bakery", .save = saveOf<&GameData::bakeryData>, .newer = true,
     .play = "BakeryScene", .levels = "BakeryLevelSelect",
     .shop = "UpgradeBakery", .interior = "UpgradeInteriorBakery",
     .lock = &GameData::isBakeryLock, .before = ShopName::LokLok, .gems = 12,
     .refusal = "Message_CompleteLokLokToPlayBakery", .opened = "Message_BakeryUnlockedByStar"},
    {.name = "Pizza", .file = "pizza", .save = saveOf<&GameData::pizzaData>, .newer = true,
     .play = "PizzaScene", .levels = "PizzaLevelSelect", .shop = "UpgradePizza", .interior = "UpgradeInteriorPizza",
     .lock = &GameData::isPizzaLock, .before = ShopName::Bakery, .gems = 12,
     .refusal = "Message_CompleteBakeryToPlayPizza", .opened = "Message_PizzaUnlockedByStar"},
    {.name = "NewNasiLemak", .file = "nasilemak", .save = saveOf<&GameData::newNasiLemakData>, .newer = true,
     .play = "NewNasiLemakScene", .levels = "NewNasiLemakLevelSelect",
     .shop = "UpgradeNewNasiLemak", .interior = "UpgradeInteriorNewNasiLemak",
     .lock = &GameData::isNewNasiLemakLock, .before = ShopName::Sarawak, .gems = 12,
     .refusal = "Message_CompleteBurgerToPlayNewNasiLemak", .opened = "Message_NewNasiLemakUnlockedByStar"},
    {.name = "Carnival", .file = "carnival", .save = notSaved,
     .play = "CarnivalScene", .levels = "CarnivalLevelSelect", .interior = "UpgradeInteriorCarnival"},
}};
// clang-format on

std::span<const Stall> allStalls() { return stalls; }
// Needs one of the enumerators, as the number is not checked here. ShopName::Snack is 3 and gives
// the fourth row, whose name is "MalaySnack".
const Stall& stallOf(ShopName shop) { return stalls[static_cast<std::size_t>(shop)]; }
// Compares with the whole name of a row, so "MalaySnack" is found, but "Snack" and "snack" throw.
const Stall& stallNamed(std::string_view name) {
    auto found = std::ranges::find(stalls, name, &Stall::name);
    if (found == stalls.end()) throw std::runtime_error("There is no stall \"" + std::string(name) + "\".");
    return *found;
}
// Reports by its text instead of throwing, so a caller can collect the message; an empty result
// means that the name is good. The names of all rows go to didYouMean(), whose answer ends the
// message.
std::string missingStall(const std::string& name) {
    std::vector<std::string_view> names;
    for (auto& stall : stalls) names.push_back(stall.name);
    return std::ranges::count(names, name) ? "" : "there is no stall \"" + name + "\"" + didYouMean(name, names);
}
// Any of the four scenes of a row will do, and the first row that matches wins. A scene outside
// the stalls, such as the main menu, gives nullptr.
const Stall* stallOwning(std::string_view scene) {
    auto owns = [scene](const Stall& one) {
        return scene == one.play || scene == one.levels || scene == one.shop || scene == one.interior;
    };
    // An empty scene must be turned away before the search: the Carnival has no shop, so its empty
    // field would equal "" and the Carnival would seem to own it.
    auto found = scene.empty() ? stalls.end() : std::ranges::find_if(stalls, owns);
    return found == stalls.end() ? nullptr : &*found;
}
// For code that makes sense only inside a stall. Where the scene may be another one, call
// stallOwning() and test for nullptr.
const Stall& stallHere() {
    auto& scene = World::the().scene();
    if (auto* stall = stallOwning(scene)) return *stall;
    throw std::runtime_error("The scene \"" + scene + "\" belongs to no stall.");
}
// The stall is looked up first, so this throws outside a stall even when name is a full scene name
// that would come back unchanged. In the Kitchen "shop" gives "UpgradeKitchen"; in the Carnival it
// gives an empty string.
std::string sceneHere(const std::string& name) {
    const Stall& here = stallHere();
    return name == "levels" ? here.levels : name == "shop" ? here.shop : name == "interior" ? here.interior : name;
}

// Compares addresses, not names, so it holds only for the rows of the table: a copy of the
// Carnival's row would answer true.
bool Stall::hasOwnTable() const { return this != &stallOf(ShopName::Carnival); }

// The parameter has no name because its value is not used: its type alone picks this overload. The
// list is built at the first call and then shared.
const Names& namesOf(ShopName) {
    static const Names names = [] {
        Names list;
        // The size is read before the row is added, so the Kitchen gets 0, the Boutique 1 and so
        // on, the same numbers as in ShopName.
        for (auto& stall : stalls) list.emplace_back(stall.name, static_cast<int>(list.size()));
        return list;
    }();
    return names;
}

// Narrower than stallOwning(): the level select, shop and interior of a stall do not count. An
// empty scene needs no check here, since every row names a play scene.
const Stall* stallPlayedIn(std::string_view scene) {
    auto found = std::ranges::find(stalls, scene, &Stall::play);
    return found == stalls.end() ? nullptr : &*found;
}

// The pointer turns into the answer: "CookingScene" gives true, "LevelSelect" gives false.
bool isPlayScene(std::string_view scene) { return stallPlayedIn(scene); }
