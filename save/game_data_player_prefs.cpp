/*
 * Keeps named values as text, int or float in the save's keyValueTable and converts them when they
 * are read. Each getter hands its own converter to read(), which falls back to the default when
 * the key is absent or the conversion fails. A setter replaces the type of the old value along
 * with the value.
 */
#include "save/game_data_player_prefs.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "save/save_data.h"

#include <limits>
#include <optional>

static std::optional<double> number(const StoredValue& value) {
    // Only text can fail to convert; a stored int or float always gives a number.
    if (auto text = std::get_if<std::string>(&value)) return toNumber(*text);
    if (auto whole = std::get_if<int>(&value)) return *whole;
    return std::get<float>(value);
}

static std::optional<int> wholeNumber(const StoredValue& value) {
    constexpr double lowest = std::numeric_limits<int>::min(), highest = std::numeric_limits<int>::max();
    auto found = number(value);
    // Checked before the cast below, because casting a double outside int's range is undefined. A
    // float of 2.6 reads as 3, but 3000000000 gives nothing, so the caller gets its default.
    if (!found || *found < lowest || *found > highest) return std::nullopt;
    auto whole = roundHalfEven(*found);
    if (std::holds_alternative<std::string>(value) && whole != *found) return std::nullopt;  // "2.5" is no whole number
    return static_cast<int>(whole);
}

template <class T>
static T read(const std::string& key, T defaultValue, std::optional<T> (*convert)(const StoredValue&)) {
    auto& table = SaveData::gameData().keyValueTable;
    auto found = table.find(key);
    if (found == table.end()) return defaultValue;
    if (auto value = convert(found->second)) return *value;
    // The value stays in the table, so this is reached at each read until the key is set anew or
    // deleted.
    report("The saved value \"" + key + "\" is no number.");
    return defaultValue;
}

int GameDataPlayerPrefs::getInt(const std::string& key, int defaultValue) {
    return read(key, defaultValue, wholeNumber);
}

float GameDataPlayerPrefs::getFloat(const std::string& key, float defaultValue) {
    return static_cast<float>(read<double>(key, defaultValue, number));
}

std::string GameDataPlayerPrefs::getString(const std::string& key, const std::string& defaultValue) {
    return read<std::string>(key, defaultValue, [](const StoredValue& value) -> std::optional<std::string> {
        if (auto text = std::get_if<std::string>(&value)) return *text;
        // Text has returned above and number() fails for nothing else, so its result is used
        // without a check.
        return toText(*number(value));
    });
}

void GameDataPlayerPrefs::setInt(const std::string& key, int value) { SaveData::gameData().keyValueTable[key] = value; }
void GameDataPlayerPrefs::setFloat(const std::string& key, float value) {
    SaveData::gameData().keyValueTable[key] = value;
}
void GameDataPlayerPrefs::setString(const std::string& key, const std::string& value) {
    SaveData::gameData().keyValueTable[key] = value;
}
bool GameDataPlayerPrefs::hasKey(const std::string& key) { return SaveData::gameData().keyValueTable.contains(key); }
void GameDataPlayerPrefs::deleteKey(const std::string& key) { SaveData::gameData().keyValueTable.erase(key); }
void GameDataPlayerPrefs::deleteAll() { SaveData::gameData().keyValueTable.clear(); }
