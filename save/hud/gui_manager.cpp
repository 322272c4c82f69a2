/*
 * Holds the one HUD that lives on across scenes and shows the parts that suit the scene. The HUD
 * is made when first asked for, registers itself in created(), fills in its numbers in started(),
 * and from then on updateUI() runs at each sceneLoaded. Parts may be unset, so each is checked
 * before use.
 */
#include "save/hud/gui_manager.h"

#include "engine/core/numbers.h"
#include "engine/scene/scene_file.h"
#include "save/profile/stalls.h"

GUIManager& GUIManager::the() {
    if (!live) live = scenes::make("hud").getBelow<GUIManager>();
    return *live;
}

void GUIManager::created() {
    // A second copy destroys its whole parent and returns before it is kept or listens to
    // sceneLoaded, so the live HUD and its numbers go on undisturbed.
    if (live && live != this) return object().parent()->destroy();  // the first scene was opened again
    live = this;
    World::the().keep(object());
    World::the().sceneLoaded.add(this, &GUIManager::updateUI);
}

void GUIManager::started() {
    updatePlayerTotalMoney(0, true);
    updatePlayerExpLevel(0);
    updatePlayerGems(0, true);
    // Called by hand for the scene that is already open, without waiting for the next sceneLoaded.
    updateUI(World::the().scene());
}

void GUIManager::updateUI(const std::string& scene) {
    bool plays = isPlayScene(scene);
    auto show = [](const Ref<Object>& part, bool on) {
        if (part) part->setActive(on);
    };
    show(moneyInGame, plays);
    // The text stands inside the bar, so its parent is switched; switching the text alone would
    // leave an empty bar.
    show(barTimeInGame ? barTimeInGame->object().parent() : nullptr, plays);
    show(inventory, scene == stallOf(ShopName::Boutique).play);
    // These are the reverse of moneyInGame: a level shows its own coins, the other scenes show the
    // player's coins and gems.
    for (auto& part : {moneyGeneral, gemGeneral, gemFree}) show(part, !plays);
}

void GUIManager::showLevel(float secondsLeft, int customersToCome) {
    if (barTimeInGame) barTimeInGame->words = std::to_string(roundHalfEven(secondsLeft));
    if (noOfCustText) noOfCustText->words = std::to_string(customersToCome);
}

// The strings are separate from the C++ names: "ChangePanel" stands for changePanel. Renaming a
// member here does not change its string, and whatever looks a member up by its string depends on
// that staying the same.
void GUIManager::describe(Type<GUIManager>& type) {
    type.field("moneyInGame", &GUIManager::moneyInGame, "coins of the running level")
        .field("moneyGeneral", &GUIManager::moneyGeneral, "the player's coins; the first text in it counts them")
        .field("gemGeneral", &GUIManager::gemGeneral, "the player's gems; a click on it opens the gem shop")
        .field("gemFree", &GUIManager::gemFree, "the button for a free gem")
        .field("inventory", &GUIManager::inventory, "what the Boutique's heroine carries")
        .field("areyouSureCoins", &GUIManager::areyouSureCoins, "tells that there are too few coins")
        .field("areyouSureGems", &GUIManager::areyouSureGems, "tells that there are too few gems")
        .field("gemPanel", &GUIManager::gemPanel, "the gem shop")
        .field("exitPanel", &GUIManager::exitPanel, "what the back key opens")
        .field("languagePanel", &GUIManager::languagePanel, "asked at the very first start")
        .field("tutorialPanel", &GUIManager::tutorialPanel, "on while a tutorial talks")
        .field("rateAppPanel", &GUIManager::rateAppPanel)
        .field("menuBtn", &GUIManager::menuBtn)
        .field("barTimeInGame", &GUIManager::barTimeInGame, "seconds left; it stands in the bar of a running level")
        .field("noOfCustText", &GUIManager::noOfCustText, "customers still to come")
        .method("ChangePanel", &GUIManager::changePanel)
        .method("ClosePanel", &GUIManager::closePanel)
        .method("OpenScene", &GUIManager::openScene)
        .method("Restart", &GUIManager::restart)
        .method("PurchaseGems", &GUIManager::purchaseGems)
        .method("PurchaseCoins", &GUIManager::purchaseCoins)
        .method("PurchaseCoinsWithGems", &GUIManager::purchaseCoinsWithGems);
}
