#include "hud/language_button.h"

#include "engine/ui/button.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"

void LanguageButtonTag::created() {
    if (auto* button = object().get<Button>()) button->onClick.add(this, &LanguageButtonTag::choose);
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { show(); });
}

void LanguageButtonTag::choose() {
    GameDataPlayerPrefs::setString("Language", language);
    LocalizationManager::changeLanguage(language);
    auto& hud = GUIManager::the();
    if (hud.currentPanel && hud.currentPanel == hud.languagePanel) hud.closePanel();
}

void LanguageButtonTag::show() {
    bool chosen = LocalizationManager::currentLanguage() == language;
    if (tick) tick->setActive(chosen);
    if (auto* card = object().get<Sprite>()) card->drawing = chosen ? "card-item-on" : "card-item";
}

void LanguageButtonTag::describe(Type<LanguageButtonTag>& type) {
    type.field("language", &LanguageButtonTag::language, "as in the tables of texts")
        .field("tick", &LanguageButtonTag::tick);
}
