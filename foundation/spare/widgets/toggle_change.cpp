/*
 * Keeps a colour, a picture or a text in step with a toggle. started subscribes to the toggle, and
 * from then on onChange leads to show, which each class fills in for its own target. A missing
 * target is passed over.
 */
#include "foundation/spare/widgets/toggle_change.h"

#include "foundation/texts/localization_manager.h"

void ToggleChange::started() {
    if (!toggle) return;
    // show is virtual, so this one subscription serves the derived classes.
    toggle->onChange.add(this, [this](bool on) { show(on); });
    // Without this the target would keep its look from the scene until the first change.
    show(toggle->isOn());
}

void ToggleChangeColor::show(bool on) {
    if (targetGraphic) targetGraphic->colour = on ? colorOn : colorOff;
}
void ToggleChangeSprite::show(bool on) {
    if (targetGraphic) targetGraphic->drawing = on ? spriteOn : spriteOff;
}
void ToggleChangeText::show(bool on) {
    if (targetText) targetText->words = LocalizationManager::localize(on ? textOn : textOff);
}

void ToggleChangeColor::describe(Type<ToggleChangeColor>& type) {
    // toggle belongs to the base class, which has no describe, so each derived class has to name
    // it.
    type.field("toggle", &ToggleChangeColor::toggle)
        .field("targetGraphic", &ToggleChangeColor::targetGraphic)
        .field("colorOn", &ToggleChangeColor::colorOn)
        .field("colorOff", &ToggleChangeColor::colorOff);
}
void ToggleChangeSprite::describe(Type<ToggleChangeSprite>& type) {
    type.field("toggle", &ToggleChangeSprite::toggle)
        .field("targetGraphic", &ToggleChangeSprite::targetGraphic)
        .field("spriteOn", &ToggleChangeSprite::spriteOn)
        .field("spriteOff", &ToggleChangeSprite::spriteOff);
}
void ToggleChangeText::describe(Type<ToggleChangeText>& type) {
    type.field("toggle", &ToggleChangeText::toggle)
        .field("targetText", &ToggleChangeText::targetText)
        .field("textOn", &ToggleChangeText::textOn, "key of a text")
        .field("textOff", &ToggleChangeText::textOff, "key of a text");
}
