/*
 * Holds the texts of the game by language and key, and finds them again. The first use of texts()
 * reads the CSV files under assets/text, in order of their names. Each header adds its languages,
 * each row its cells, and a text that is stored later replaces an earlier one. Faults in a row are
 * reported with file and line, but don't keep its cells out of the table. Lookups go through
 * hasKey, and localize falls back to the key itself. A change of language is announced after it
 * has been made, so listeners can fetch new texts at once.
 */
#include "foundation/texts/localization_manager.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/draw/atlas.h"
#include "foundation/texts/csv.h"

#include <filesystem>
#include <map>
#include <set>

namespace {
struct Texts {
    std::vector<std::string> languages;
    std::map<std::string, std::map<std::string, std::string>> table;  // language, key
    std::string current = "English";
};

// The flag is set before reload(), because reload() calls texts() itself and would otherwise come
// back here without end.
Texts& texts() {
    static Texts all;
    static bool isRead = false;
    if (!isRead) {
        isRead = true;
        LocalizationManager::reload();
    }
    return all;
}
}  // namespace

bool LocalizationManager::hasLanguage(const std::string& language) { return texts().table.contains(language); }

// try_emplace adds nothing for a language that is known, so `languages` holds each name once, in
// the order of first mention.
void LocalizationManager::addLanguage(const std::string& language) {
    if (!language.empty() && texts().table.try_emplace(language).second) texts().languages.push_back(language);
}

const std::vector<std::string>& LocalizationManager::languages() { return texts().languages; }
const std::string& LocalizationManager::currentLanguage() { return texts().current; }

void LocalizationManager::changeLanguage(const std::string& language) {
    if (language.empty() || language == currentLanguage()) return;
    // A language that no file mentions is added too, so the current one is always in the list.
    addLanguage(language);
    texts().current = language;
    languageChangedEvent(language);
}

bool LocalizationManager::hasKey(const std::string& key, const std::string& language) {
    // find, not [], because [] would put an unknown language into the table without adding it to
    // `languages`.
    auto found = texts().table.find(language);
    return found != texts().table.end() && found->second.contains(key);
}

std::string LocalizationManager::localize(const std::string& key, const std::string& language) {
    return hasKey(key, language) ? texts().table[language][key] : key;
}

std::string LocalizationManager::localizeSprite(const std::string& key, const std::string& language) {
    const std::string name = key + "-" + language;
    return hasLanguage(language) && Atlas::game().find(name) ? name : "";
}

std::string LocalizationManager::localizeTextAsset(const std::string& key, const std::string& language,
                                                   const std::string& folder) {
    if (key.empty() || !hasLanguage(language)) return "";
    return assets::read(folder + "/" + language + "/" + key + ".txt").value_or("");
}

// The last line that begins with the key of that row.
static std::string placeOf(const CsvRow& row, const std::string& csv, const std::string& fileName) {
    // The line break in front keeps the key from matching inside another text. A key that stands
    // in quotes isn't found this way, and min then takes the end of the file in place of npos.
    std::size_t at = std::min(csv.rfind("\n" + row[0] + (row.size() > 1 ? "," : "")), csv.size());
    return fileName + ":" + std::to_string(2 + std::count(csv.begin(), csv.begin() + at, '\n')) + ": ";
}

// The places for values in a text, such as {0}, in any order.
static std::multiset<std::string> slotsIn(const std::string& text) {
    std::multiset<std::string> slots;
    // Each slot is kept without its closing brace: "{0} of {1}" gives "{0" and "{1". One that is
    // never closed takes the rest of the text. As a multiset, {0} used twice differs from {0} used
    // once.
    for (auto at = text.find('{'); at != text.npos; at = text.find('{', at + 1))
        slots.insert(text.substr(at, text.find('}', at) - at));
    return slots;
}

void LocalizationManager::loadLocalizationData(const std::string& csv, const std::string& fileName) {
    auto rows = parseCsv(csv);
    if (rows.empty() || rows[0].size() < 2) return;
    const auto& header = rows[0];
    if (header[0] != "Key") return report(fileName + ": The header of first column should be: Key");
    for (std::size_t i = 1; i < header.size(); ++i) addLanguage(header[i]);
    for (auto& row : rows) {
        if (&row == &header || row[0].empty()) continue;
        auto complain = [&](const std::string& what) {
            report(placeOf(row, csv, fileName) + "the text \"" + row[0] + "\" " + what);
        };
        // The first language stands for the whole row here. The cells below still replace the
        // older texts.
        if (hasKey(row[0], header[1])) complain("is there already");
        if (row.size() > header.size()) complain("has a comma too many; a text that holds one stands in \"quotes\"");
        for (std::size_t i = 1; i < header.size(); ++i) {
            if (header[i].empty()) continue;
            const bool isThere = i < row.size();
            if (!isThere || row[i].empty())
                complain("is missing in " + header[i]);
            else if (row[i].find('\n') != row[i].npos)
                complain("goes on in the next line; is its quote closed?");
            else if (slotsIn(row[i]) != slotsIn(row[1]))
                complain("has not the same {0} in all languages");
            // An empty cell is stored and counts as a text, so localize gives "". A cell cut off
            // at the end of a short row isn't stored: localize then gives the key, or the text of
            // an earlier file.
            if (isThere) texts().table[header[i]][row[0]] = row[i];
        }
    }
}

void LocalizationManager::reload() {
    // This puts the current language back to English as well, without raising
    // languageChangedEvent.
    texts() = {};
    // The order of a directory_iterator is unspecified; the set sorts by name, which decides whose
    // text counts for a key in two files.
    std::set<std::filesystem::path> files;
    std::error_code none;
    for (auto& entry : std::filesystem::directory_iterator(assets::folder() / "text", none))
        if (entry.path().extension() == ".csv") files.insert(entry.path().filename());
    for (auto& file : files) loadLocalizationData(assets::read("text" / file).value_or(""), "text/" + file.string());
    addLanguage("English");
}

std::string missingText(const std::string& key) {
    for (auto& language : LocalizationManager::languages())
        if (!LocalizationManager::hasKey(key, language)) return "no " + language + " text \"" + key + "\"";
    return "";
}

std::string withValues(std::string text, const std::vector<std::string>& values) {
    for (std::size_t i = 0; i < values.size(); ++i) {
        std::string slot = "{" + std::to_string(i) + "}";
        // Stepping over the value just put in keeps a value that contains its own slot from being
        // replaced again and again.
        for (std::size_t at = 0; (at = text.find(slot, at)) != text.npos; at += values[i].size())
            text.replace(at, slot.size(), values[i]);
    }
    return text;
}
