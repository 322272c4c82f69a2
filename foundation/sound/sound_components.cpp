/*
 * Sends a named clip to SoundHandler when its object is clicked, switched or enabled. The click
 * and toggle components subscribe once, in created, to the control on their own object;
 * PlaySoundOnEnable needs no control and plays at every enabling.
 */
#include "foundation/sound/sound_components.h"

#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "foundation/sound/sound_handler.h"

void ButtonClickSound::created() {
    // An object without a Button subscribes nothing, so the component stays silent.
    if (auto* button = object().get<Button>()) button->onClick.add(this, [this] { SoundHandler::playSound(clip); });
}
void ButtonClickSound::describe(Type<ButtonClickSound>& type) { type.field("clip", &ButtonClickSound::clip); }

void ToggleValueChangedSound::created() {
    if (auto* toggle = object().get<Toggle>())
        toggle->onChange.add(this, [this](bool on) { SoundHandler::playSound(on ? clipOn : clipOff); });
}
void ToggleValueChangedSound::describe(Type<ToggleValueChangedSound>& type) {
    type.field("clipOn", &ToggleValueChangedSound::clipOn).field("clipOff", &ToggleValueChangedSound::clipOff);
}

void PlaySoundOnEnable::enabled() { SoundHandler::playSound(clip); }
void PlaySoundOnEnable::describe(Type<PlaySoundOnEnable>& type) { type.field("clip", &PlaySoundOnEnable::clip); }
