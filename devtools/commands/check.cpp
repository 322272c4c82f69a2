#include "devtools/commands/check.h"

#include "app/types.h"
#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/draw/atlas.h"
#include "engine/platform/services/services.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "meta/tutorials/tutorials.h"
#include "save/pool_item_database.h"
#include "tables/stalls.h"

#include <cstdio>
#include <filesystem>
#include <set>

// The names of all files of a folder below assets/, without their ending.
static std::set<std::string> filesIn(const std::string& folder) {
    std::set<std::string> names;
    std::error_code none;
    for (auto& entry : std::filesystem::recursive_directory_iterator(assets::folder() / folder, none))
        if (entry.is_regular_file())
            names.insert(
                std::filesystem::relative(entry.path(), assets::folder() / folder).replace_extension().string());
    return names;
}

void needDrawing(const std::string& where, const std::string& name) {
    if (!Atlas::game().find(name)) report(where + ": " + Atlas::game().suggest(name));
}
void needText(const std::string& where, const std::string& key) {
    for (auto& language : LocalizationManager::languages())
        if (!key.empty() && !LocalizationManager::hasKey(key, language))
            report(where + ": no " + language + " text \"" + key + "\"");
}

static void checkTutorials() {
    for (auto& tutorial : Tutorial::all())
        for (std::size_t i = 0; i < tutorial.line.size(); ++i) {
            auto& speaker = tutorial.line[i].speaker.empty() ? tutorial.speaker : tutorial.line[i].speaker;
            needDrawing("tutorials.xml", "portrait-" + speaker);
            needText("tutorials.xml", "Speaker_" + speaker);
            needText("tutorials.xml", tutorial.name + "_" + std::to_string(i + 1));
        }
}

static void checkStreet() {
    for (auto& [name, number] : namesOf(ShopName{})) {
        auto& stall = stallOf(static_cast<ShopName>(number));
        for (std::string kind : {"stall-", "sign-"}) needDrawing(name, kind + stall.picture);
        needDrawing(name, "stall-" + stall.picture + "-locked");
        for (auto key : {stall.name, stall.refusal, stall.opened}) needText(name, key);
    }
}

// Everything is read by the code that reads it in play; whatever that complains about is a problem.
int commands::check(const Words&) {
    OwnHome home;
    std::set<std::string> problems;
    onReport([&](const std::string& line) { problems.insert(line); });
    addAllTypes();
    LocalServices phone;
    for (auto& name : filesIn("scenes")) scenes::open(name);
    scenes::open("CookingScene");  // the templates of stalls ask for the stall that they are in
    for (auto& name : filesIn("templates")) scenes::make(name).destroy();
    World::the().clear();
    for (auto& stall : allStalls())
        if (stall.isBuilt()) checkStall(stall.name);

    checkTutorials();
    checkStreet();
    PoolItemDatabase::giftItemPool();
    PoolItemDatabase::dailyItemPool();
    for (auto& line : LocalizationManager::problems()) report(line);
    onReport({});
    std::printf("%zu problems\n", problems.size());
    return problems.empty() ? 0 : 1;
}
