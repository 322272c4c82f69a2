/*
 * Shows the drawing of the language in use, when created and again at each change of language.
 * Both ways lead through updateImage, which asks LocalizationManager for the key's drawing.
 */
#include "foundation/spare/image_localizer.h"

#include "engine/scene/object.h"
#include "foundation/texts/localization_manager.h"

void UIImageLocalizer::created() {
    // Has to come before updateImage, which does nothing without a target.
    if (!targetImage) targetImage = object().get<Sprite>();
    LocalizationManager::languageChangedEvent.add(this, [this](const std::string&) { updateImage(); });
    updateImage();
}

void UIImageLocalizer::updateImage() {
    if (!targetImage || key.empty()) return;
    targetImage->drawing = LocalizationManager::localizeSprite(key);
    // Set both ways, so the image comes back when a later language has a drawing.
    targetImage->visible = !targetImage->drawing.empty();  // or it would be a plain rectangle
}

void UIImageLocalizer::describe(Type<UIImageLocalizer>& type) {
    type.field("key", &UIImageLocalizer::key, "the drawing's name without its language")
        .field("targetImage", &UIImageLocalizer::targetImage, "else that of its own object");
}
