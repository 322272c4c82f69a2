/*
 * Makes the HUD at its first use and keeps it in step with the save and the scene. created()
 * subscribes to the events, and started() then draws once by hand. From there on refresh() follows
 * the save and updateUI() follows the scene, each without needing the other.
 */
#include "hud/gui_manager.h"

#include "engine/core/numbers.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "hud/shown_in.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "tables/stalls.h"

GUIManager& GUIManager::the() {
    // `live` is set only after make() has returned, so code that runs inside make() must not call
    // the().
    if (!live) live = scenes::make("hud").getBelow<GUIManager>();
    return *live;
}

// Given to Loading as a callback in created(). The stall is null for a scene that none owns, hence
// the check.
static std::string placeOfScene(const std::string& scene) {
    const Stall* stall = stallOwning(scene);
    return stall ? stall->file : "";
}

void GUIManager::created() {
    // The object has to outlive the scenes, for updateUI() is called again at each scene load.
    World::the().keep(object());
    World::the().sceneLoaded.add(this, &GUIManager::updateUI);
    SaveData::loadCompletedEvent.add(this, &GUIManager::refresh);
    Loading::beginningEvent.add(this, &GUIManager::refresh);  // the cloud may take long to answer
    Loading::placeOf = placeOfScene;
    // Both paths start at the parent of this object, so moving or renaming these nodes in the
    // HUD's template breaks the lookup.
    Loading::guiPanel = object().parent()->child("Top/GUITop");
    Loading::sideBtn = object().parent()->child("Top/SideButtons");
    // The other direction is in refresh(), which sets the toggle from the save.
    if (toggleCloud) toggleCloud->onChange.add(this, [](bool on) { SaveData::setCloudOn(on); });
}

void GUIManager::started() {
    refresh();
    // The present scene may have been loaded before created() subscribed, so its call is made
    // here.
    updateUI(World::the().scene());
}

void GUIManager::chooseLanguageOnce() {
    // A finished menu tutorial counts as a choice too: a player whose save has it isn't asked,
    // even where no language is stored.
    bool chosen = GameDataPlayerPrefs::hasKey("Language") || SaveData::gameData().kitchenData.tutorialMenu.done();
    if (!chosen) changePanel(languagePanel);
}

// What is shown of the save.
void GUIManager::refresh() {
    // Amounts of 0 redraw without a gain; ExperienceBar, for one, plays its level-up sound only
    // for more than 0.
    updatePlayerTotalMoney(0, true);
    updatePlayerExpLevel(0);
    updatePlayerGems(0, true);
    if (toggleCloud) toggleCloud->set(SaveData::cloudOn());
}

// Goes through the whole tree, also below parts that it has just switched off, so that nested
// rules are already right when their parent comes back. Parts without a ShownIn keep their state.
static void showPartsFor(const std::string& scene, Object& whole) {
    for (auto& part : whole.children()) {
        if (auto* rule = part->get<ShownIn>()) part->setActive(rule->includes(scene));
        showPartsFor(scene, *part);
    }
}

void GUIManager::updateUI(const std::string& scene) {
    if (!isPlayScene(scene)) Time::setScale(1);  // nothing there could end a pause
    // Starts at the parent, so that rules on the neighbours of this object are applied as well.
    showPartsFor(scene, *object().parent());
    if (mapBtn) mapBtn->interactable = scene != "MainMenu";
}

void GUIManager::showLevel(float secondsLeft, int customersToCome) {
    // Halves go to the even neighbour: 2.5 shows 2, 3.5 shows 4, and 0.5 already shows 0.
    if (barTimeInGame) barTimeInGame->words = std::to_string(roundHalfEven(secondsLeft));
    if (noOfCustText) noOfCustText->words = std::to_string(customersToCome);
}

// The strings stand apart from the C++ names: renaming a member needn't touch them, but changing a
// string cuts off the data that uses it.
void GUIManager::describe(Type<GUIManager>& type) {
    type.field("moneyInGame", &GUIManager::moneyInGame, "coins of the running level")
        .field("moneyGeneral", &GUIManager::moneyGeneral, "the player's coins; the first text in it counts them")
        .field("gemGeneral", &GUIManager::gemGeneral, "the player's gems; a click on it opens the gem shop")
        .field("areyouSureCoins", &GUIManager::areyouSureCoins, "tells that there are too few coins")
        .field("areyouSureGems", &GUIManager::areyouSureGems, "tells that there are too few gems")
        .field("gemPanel", &GUIManager::gemPanel, "the gem shop")
        .field("exitPanel", &GUIManager::exitPanel, "what the back key opens")
        .field("languagePanel", &GUIManager::languagePanel, "asked at the very first start")
        .field("tutorialPanel", &GUIManager::tutorialPanel, "on while a tutorial talks")
        .field("rateAppPanel", &GUIManager::rateAppPanel)
        .field("menuBtn", &GUIManager::menuBtn)
        .field("mapBtn", &GUIManager::mapBtn, "back to the map")
        .field("toggleCloud", &GUIManager::toggleCloud, "a copy of the save lies in the cloud")
        .field("barTimeInGame", &GUIManager::barTimeInGame, "seconds left in the running level")
        .field("noOfCustText", &GUIManager::noOfCustText, "customers still to come")
        .field("darkness", &GUIManager::darkness, "between the open panel and the scene")
        .field("onXML", &GUIManager::onXML, "orders come from the level's plan; false: they are drawn at random")
        .method("ChangePanel", &GUIManager::changePanel)
        .method("ClosePanel", &GUIManager::closePanel)
        .method("OpenScene", &GUIManager::openScene)
        .method("Restart", &GUIManager::restart)
        .method("AskToLeave", &GUIManager::askToLeave)
        .method("Stay", &GUIManager::stay)
        .method("ExitGame", &GUIManager::exitGame)
        .method("ResetSave", &GUIManager::resetSave)
        .method("PurchaseGems", &GUIManager::purchaseGems)
        .method("PurchaseCoins", &GUIManager::purchaseCoins)
        .method("PurchaseCoinsWithGems", &GUIManager::purchaseCoinsWithGems);
}
