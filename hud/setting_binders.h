#pragma once

#include "engine/scene/component.h"

// The game doesn't use these, for it follows the settings in the save. They are for scenes that follow the device's.

// Chooses the language when it is created.
class LocalizationSettingsInitializer : public Component {
public:
    bool overrideLanguageSetting = false;  // takes `language`, whatever the device says
    std::string language = "English";

    void created() override;
    static void describe(Type<LocalizationSettingsInitializer>& type);
};

enum class VolumeField { MusicVolume, SoundVolume };
inline const Names& namesOf(VolumeField) {
    static const Names names{{"MusicVolume", 0}, {"SoundVolume", 1}};
    return names;
}

// Keeps AudioManager's music, or its effects, as loud as the device's setting says.
class AudioSettingsBinder : public Component {
public:
    VolumeField volumeField = VolumeField::MusicVolume;

    void created() override;
    static void describe(Type<AudioSettingsBinder>& type);

private:
    void apply() const;
};
