#include "devtools/commands/check.h"

#include "engine/core/suggest.h"
#include "engine/data/files.h"
#include "engine/platform/services/services.h"
#include "foundation/texts/localization_manager.h"
#include "tables/stalls.h"

#include <fstream>
#include <map>

namespace fs = std::filesystem;

// All that stands in quotes in the code and the data, with its first place.
using Words = std::map<std::string, Origin, std::less<>>;

static void collectWords(const fs::path& project, const fs::path& file, Words& words) {
    std::ifstream text(file);
    std::string line;
    for (int number = 1; std::getline(text, line); ++number)
        for (std::size_t open = line.find('"'), close; open != line.npos; open = line.find('"', close + 1)) {
            close = std::min(line.find('"', open + 1), line.size() - 1);
            Origin where{file.lexically_relative(project).string() + ":" + std::to_string(number) + ": "};
            for (std::size_t from = open + 1, to; from <= close; from = line.find_first_not_of(' ', to + 1)) {
                to = std::min(line.find(',', from), close);
                words.try_emplace(line.substr(from, to - from), where);
            }
        }
}

static Words wordsOf(const fs::path& project) {
    Words words;
    for (auto folder : {"app", "foundation", "hud", "meta", "save", "stall", "tables", "assets"})
        for (auto& entry : fs::recursive_directory_iterator(project / folder))
            if (auto kind = entry.path().extension(); kind == ".cpp" || kind == ".h" || kind == ".xml")
                collectWords(project, entry.path(), words);
    return words;
}

// "snack/Wok" is the Snack stall's own name of "Wok", and "lekor_3" the third text of "lekor".
static bool isAskedFor(const std::string& key, const Words& words) {
    if (words.contains(key)) return true;
    if (auto end = key.rfind('_'); end != key.npos) {
        const bool isNumbered = key.find_first_not_of("0123456789", end + 1) == key.npos;
        return words.contains(key.substr(0, isNumbered ? end : end + 1));
    }
    const std::string place = key.substr(0, key.find('/'));
    return std::ranges::count(allStalls(), place, &Stall::file) && words.contains(key.substr(key.rfind('/') + 1));
}

// A misspelt key leaves one text that nobody reads, and a player who reads a key. Much of the code names its texts by
// such keys as "Message_SaveFailed", so the check reads the code too; a copy of the assets alone has none.
void checkTexts() {
    const fs::path project = fs::canonical(assets::folder()).parent_path();
    if (!fs::exists(project / "foundation")) return;
    const Words words = wordsOf(project);
    for (auto& [name, value] : LocalServices().settings)
        if (!words.contains(name))
            Origin{"services/settings.json:1: "}.complain("nothing in the game asks for the setting \"" + name + "\"");
    std::set<std::string> groups;  // "Message"
    for (auto& entry : fs::directory_iterator(assets::folder() / "text")) {
        if (entry.path().extension() != ".csv") continue;
        std::ifstream text(entry.path());
        std::string line;
        for (int number = 1; std::getline(text, line); ++number) {
            const std::string key = line.substr(0, line.find(','));
            if (auto end = key.find('_'); end != key.npos && std::isupper(key[0])) groups.insert(key.substr(0, end));
            if (number > 1 && !key.empty() && !isAskedFor(key, words))
                Origin{"text/" + entry.path().filename().string() + ":" + std::to_string(number) + ": "}.complain(
                    "nothing in the game asks for the text \"" + key + "\"");
        }
    }
    for (auto& [word, where] : words) {
        const std::size_t end = word.find('_');
        const bool isKey = end != word.npos && end + 1 < word.size() && groups.contains(word.substr(0, end));
        if (isKey && !LocalizationManager::hasKey(word)) where.complain(missingText(word));
    }
}
