/*
 * Carries the device's settings over to the language and the volumes. The language is taken once,
 * at creation, while a volume is applied at creation and again after each change of its field.
 */
#include "hud/setting_binders.h"

#include "foundation/sound/audio_manager.h"
#include "foundation/texts/localization_manager.h"
#include "save/device_settings.h"

void LocalizationSettingsInitializer::created() {
    LocalizationManager::changeLanguage(overrideLanguageSetting ? language : GameSettings::Language.get());
}

void LocalizationSettingsInitializer::describe(Type<LocalizationSettingsInitializer>& type) {
    type.field("overrideLanguageSetting", &LocalizationSettingsInitializer::overrideLanguageSetting,
               "takes its own language, whatever the device says")
        .field("language", &LocalizationSettingsInitializer::language);
}

void AudioSettingsBinder::created() {
    GameSettings::settingsFieldUpdatedEvent.add(this, [this](const std::string& field) {
        // Compares the setting's field name with the enum's printed name, so the names in
        // namesOf() must match those of the settings.
        if (field == valueType<VolumeField>().print(&volumeField)) apply();
    });
    // The event tells only of updates, so the present value is applied by hand.
    apply();
}

void AudioSettingsBinder::apply() const {
    if (volumeField == VolumeField::MusicVolume)
        AudioManager::setMusicVolume(GameSettings::MusicVolume.get());
    else
        AudioManager::setSoundVolume(GameSettings::SoundVolume.get());
}

void AudioSettingsBinder::describe(Type<AudioSettingsBinder>& type) {
    type.field("volumeField", &AudioSettingsBinder::volumeField);
}
