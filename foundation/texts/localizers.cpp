/*
 * Fills a Text component with the text of a key when the component is created, and again whenever
 * the language changes. A key that isn't known leaves the words as they were. A text asset has no
 * such check, so one that is missing empties the words.
 */
#include "foundation/texts/localizers.h"

#include "engine/scene/object.h"
#include "foundation/texts/localization_manager.h"

void UITextLocalizer::created() {
    if (!targetText) targetText = object().get<Text>();
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { updateText(); });
    updateText();
}

void UITextLocalizer::updateText() {
    if (!targetText || key.empty()) return;
    std::string words;
    if (loadTextAsset)
        words = LocalizationManager::localizeTextAsset(key);
    else if (LocalizationManager::hasKey(key))
        words = LocalizationManager::localize(key);
    else
        return;
    // Slots in the text itself outlast the format: "{0}!" around "Level {0}" gives "Level {0}!",
    // ready for withValues later.
    targetText->words = format.empty() ? words : withValues(format, {words});
}

// Text assets aren't looked up here, so a wrong key for one isn't noticed.
std::string UITextLocalizer::problem() const {
    return key.empty() || loadTextAsset || LocalizationManager::hasKey(key) ? ""
                                                                            : "no text has the key \"" + key + "\"";
}

void UITextLocalizer::describe(Type<UITextLocalizer>& type) {
    type.field("key", &UITextLocalizer::key, "of a text in assets/text")
        .field("format", &UITextLocalizer::format, "\"{0}!\": what stands around the text")
        .field("loadTextAsset", &UITextLocalizer::loadTextAsset,
               "a long text in a file of its own: assets/text/English/key.txt")
        .field("targetText", &UITextLocalizer::targetText, "else that of its own object", {.optional = true})
        .check(&UITextLocalizer::problem);
}
