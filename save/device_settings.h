#pragma once

#include "engine/core/event.h"
#include "engine/platform/services/services.h"

// What the player has set on this device. It does not travel with the save, and starting over leaves it alone:
//
//     float volume = GameSettings::MusicVolume.get();
namespace GameSettings {
inline Event<const std::string&> settingsFieldUpdatedEvent;  // with its name

template <class T>
struct Field {
    const char* name;
    T otherwise;  // until it is set

    T get() const {
        auto& device = services().preferences;
        if constexpr (std::same_as<T, bool>)
            return device.getBool(name, otherwise);
        else if constexpr (std::same_as<T, float>)
            return device.getFloat(name, otherwise);
        else
            return device.getString(name, otherwise);
    }
    void set(const T& value) const {
        auto& device = services().preferences;
        if constexpr (std::same_as<T, bool>)
            device.setBool(name, value);
        else if constexpr (std::same_as<T, float>)
            device.setFloat(name, value);
        else
            device.setString(name, value);
        settingsFieldUpdatedEvent(name);
    }
};

inline const Field<float> MusicVolume{"MusicVolume", 0.2f}, SoundVolume{"SoundVolume", 1},
    JoystickSensitivity{"JoystickSensitivity", 0.5f};
inline const Field<std::string> Language{"Language", "English"};
inline const Field<bool> DynamicJoystickControl{"DynamicJoystickControl", true},
    EnableCloudSync{"EnableCloudSync", false};
}  // namespace GameSettings
