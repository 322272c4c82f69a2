#pragma once

#include <string>

// Small named values that travel with the save: tutorial steps, stocks, timers, volumes, switches.
// What was stored as one type can be read as another; what can't be converted reads as the default.
class GameDataPlayerPrefs {
public:
    static int getInt(const std::string& key, int defaultValue);
    static float getFloat(const std::string& key, float defaultValue);
    static std::string getString(const std::string& key, const std::string& defaultValue);

    static void setInt(const std::string& key, int value);
    static void setFloat(const std::string& key, float value);
    static void setString(const std::string& key, const std::string& value);

    static bool hasKey(const std::string& key);
    static void deleteKey(const std::string& key);
    static void deleteAll();
};
