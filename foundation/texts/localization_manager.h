#pragma once

#include "engine/core/event.h"

#include <string>
#include <vector>

// Every text that a player reads, by key, in each language. They stand in assets/text/*.csv:
//
//     Key,English,Malay
//     Tip_Burnt,"Well done lasts 8 seconds. Then it burns!","..."
//
// Of two files with the same key, the later one by name counts.
class LocalizationManager {
public:
    static const std::vector<std::string>& languages();
    static bool hasLanguage(const std::string& language);
    static void addLanguage(const std::string& language);  // without texts so far
    static const std::string& currentLanguage();           // "English" at first
    static void changeLanguage(const std::string& language);
    static inline Event<const std::string&> languageChangedEvent;

    static bool hasKey(const std::string& key) { return hasKey(key, currentLanguage()); }
    static bool hasKey(const std::string& key, const std::string& language);
    // The key itself where there is no such text.
    static std::string localize(const std::string& key) { return localize(key, currentLanguage()); }
    static std::string localize(const std::string& key, const std::string& language);
    // The name of the drawing "sign-Malay" for the key "sign"; empty if there is none.
    static std::string localizeSprite(const std::string& key, const std::string& language = currentLanguage());
    // A long text in a file of its own, assets/text/Malay/key.txt; empty if there is none.
    static std::string localizeTextAsset(const std::string& key, const std::string& language = currentLanguage(),
                                         const std::string& folder = "text");

    // Reports what one language lacks: a text, or a place for a value in it.
    static void loadLocalizationData(const std::string& csv, const std::string& fileName);
    static void reload();  // reads all files anew, in English
};

// Puts values into a text: withValues("Level {0} of {1}", {"3", "30"}).
std::string withValues(std::string text, const std::vector<std::string>& values);

std::string missingText(const std::string& key);  // "" if every language has it, else what to say
