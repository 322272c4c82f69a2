/*
 * A tap stores the language, switches the texts to it and closes the language panel if that is the
 * open one. The look isn't changed by the tap itself but by the event of the change.
 */
#include "hud/language_button.h"

#include "engine/ui/button.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"

void LanguageButton::created() {
    if (auto* button = object().get<Button>()) button->onClick.add(this, &LanguageButton::choose);
    // Each button listens, so the one chosen before loses its tick as well.
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { show(); });
}

void LanguageButton::choose() {
    GameDataPlayerPrefs::setString("Language", language);
    LocalizationManager::changeLanguage(language);
    auto& hud = GUIManager::the();
    // A choice made while another panel is open leaves that panel alone.
    if (hud.currentPanel && hud.currentPanel == hud.languagePanel) hud.closePanel();
}

void LanguageButton::show() {
    bool chosen = LocalizationManager::currentLanguage() == language;
    if (tick) tick->setActive(chosen);
    if (auto* card = object().get<Sprite>()) card->drawing = chosen ? "card-item-on" : "card-item";
}

void LanguageButton::describe(Type<LanguageButton>& type) {
    type.field("language", &LanguageButton::language, "as in the tables of texts").field("tick", &LanguageButton::tick);
}
