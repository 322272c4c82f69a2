/*
 * Lets a developer open a panel over the HUD and change progress from it. The controller is made
 * once, watches for its key and toggles the panel, and fills in one row of buttons per stall at
 * the first opening. Number fields collect typed text and fire their button, whose method passes
 * the text on to the cheats.
 */
#include "devtools/debugpanel/debug_panel.h"

#include "devtools/debugpanel/cheats.h"
#include "engine/input/finger.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/services/rate_app_manager.h"

namespace debugpanel {

void NumberField::update() {
    // The length is all that is limited here: 9999999999 can be typed, but the cheat refuses it as
    // too large for 32 bits.
    constexpr std::size_t longest = 11;  // "-2147483648"
    bool hasFocus = ui::selected() == &object();
    if (hasFocus) {
        for (char letter : finger::typed()) {
            // A sign fits only as the first character.
            bool fits = (letter >= '0' && letter <= '9') || (text.empty() && (letter == '-' || letter == '+'));
            if (fits && text.size() < longest) text += letter;
        }
        if (finger::pressed(Key::backspace) && !text.empty()) text.pop_back();
        // Comes after the letters, so digits typed in the same frame are still part of what is
        // submitted.
        if (finger::pressed(Key::enter)) submit->fire();
    }
    // The bar marks the field that listens; it is never part of text itself.
    shown->words = hasFocus ? text + "|" : text;
}

DebugPanelController& DebugPanelController::the() {
    GUIManager::the();  // the close button calls it
    // live is set by created() while the template is being made, so it can be used right after.
    if (!live) scenes::make("debug/panel");
    return *live;
}

void DebugPanelController::created() {
    // A second panel removes itself and leaves the first in charge.
    if (live) return object().destroy();
    live = this;
    World::the().keep(object());
}

void DebugPanelController::update() {
    // A panel opened under the loading screen would pause the coming level.
    if (finger::pressed(Key::debug) && !Loading::isLoading()) toggle();
}

void DebugPanelController::toggle() {
    auto& hud = GUIManager::the();
    // Compares with the HUD's current panel rather than a flag of its own, so it stays right when
    // the HUD closes the panel.
    if (hud.currentPanel == panel) return hud.closePanel();
    // Only the first opening finds no rows; without this test each opening would add them again.
    if (stalls->children().empty()) addStallRows();
    hud.changePanel(panel);
}

void DebugPanelController::addStallRows() {
    for (const Stall* stall : stallsWithCheats()) {
        Object& row = scenes::make("debug/stall", stalls.get());
        row.child("name")->get<Text>()->words = LocalizationManager::localize(stall->name);
        auto bind = [&](const char* name, void (*cheat)(const Stall&)) {
            auto& button = *row.child(name)->get<Button>();
            // Each row comes from one template, so its buttons need names of their own: "Levels"
            // of a stall named "Snack" becomes "UnlockAllSnackLevels". The button is found by its
            // old name first.
            button.object().rename("UnlockAll" + stall->name + name);
            // Both are captured by value, as the click comes long after this function has
            // returned.
            button.onClick.add([cheat, stall] { cheat(*stall); });
        };
        bind("Levels", unlockAllLevels);
        bind("Items", unlockAllItems);
    }
}

void DebugPanelController::submitCoins() {
    // Refused text stays in the field to be corrected.
    if (setCoins(coins->text)) coins->text.clear();
}

void DebugPanelController::submitGems() {
    if (setGems(gems->text)) gems->text.clear();
}

// The text stays, so another press adds the same amount again.
void DebugPanelController::submitExperience() { setPlayerExp(experience->text); }
void DebugPanelController::endTutorials() { unlockAllTutorials(); }
void DebugPanelController::restartBoutiqueTutorial() { deleteBoutiqueTutorialGameData(); }
void DebugPanelController::restartDimsum() { resetDimsum(); }
void DebugPanelController::resetRateAppTime() { RateAppManager::resetRateAppTime(); }

void NumberField::describe(Type<NumberField>& type) {
    type.base<Widget>().field("shown", &NumberField::shown).field("submit", &NumberField::submit);
}

void DebugPanelController::describe(Type<DebugPanelController>& type) {
    using This = DebugPanelController;
    // The quoted names are what a template refers to and differ from the members: "SetCoins" runs
    // submitCoins. Renaming a member leaves them valid.
    type.field("panel", &This::panel)
        .field("stalls", &This::stalls)
        .field("coins", &This::coins)
        .field("gems", &This::gems)
        .field("experience", &This::experience)
        .method("SetCoins", &This::submitCoins)
        .method("SetGems", &This::submitGems)
        .method("SetPlayerExp", &This::submitExperience)
        .method("UnlockAllTutorials", &This::endTutorials)
        .method("DeleteBoutiqueTutorialGameData", &This::restartBoutiqueTutorial)
        .method("ResetDimsum", &This::restartDimsum)
        .method("ResetRateAppTime", &This::resetRateAppTime);
}

}  // namespace debugpanel
