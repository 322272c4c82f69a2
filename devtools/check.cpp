/*
 * Loads the scenes, templates and stall tables found on disk and gathers the reported lines in a
 * set, so that a line reported twice counts once. Tutorials are compared with the atlas and the
 * texts here, stalls in checkStall. The exit code is 0 only if the set stays empty.
 */
#include "devtools/check_stall.h"
#include "devtools/commands.h"
#include "devtools/types.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/draw/atlas.h"
#include "engine/platform/services/services.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "meta/tutorials/tutorials.h"
#include "save/pool_item_database.h"

#include <cstdio>
#include <filesystem>
#include <set>

// The names of all files of a folder below assets/, without their ending.
static std::set<std::string> filesIn(const std::string& folder) {
    std::set<std::string> names;
    std::error_code none;
    // With an error code the iterator doesn't throw on a missing folder but starts at its end,
    // which gives an empty set.
    for (auto& entry : std::filesystem::recursive_directory_iterator(assets::folder() / folder, none))
        if (entry.is_regular_file()) names.insert(std::filesystem::relative(entry.path(), assets::folder() / folder).replace_extension().string());
    return names;
}

static void checkTutorials() {
    for (auto& tutorial : Tutorial::all()) {
        if (!Atlas::game().find("portrait-" + tutorial.speaker)) report("tutorials.xml: no drawing \"portrait-" + tutorial.speaker + "\"");
        // Index 0 stands for the speaker's name, the others for the lines: a tutorial "Wheel" with
        // two lines needs "Wheel_1" and "Wheel_2".
        for (std::size_t i = 0; i <= tutorial.line.size(); ++i) {
            std::string key = i ? tutorial.name + "_" + std::to_string(i) : "Speaker_" + tutorial.speaker;
            for (auto& language : LocalizationManager::languages())
                if (!LocalizationManager::hasKey(key, language)) report("tutorials.xml: no " + language + " text \"" + key + "\"");
        }
    }
}

// Everything is read by the code that reads it in play; whatever that complains about is a problem.
int commands::check(const Words&) {
    std::set<std::string> problems;
    onReport([&](const std::string& line) { problems.insert(line); });
    addAllTypes();
    LocalServices phone;
    for (auto& name : filesIn("scenes")) scenes::open(name);
    for (auto& name : filesIn("templates")) scenes::make(name).destroy();
    World::the().clear();
    for (auto& name : filesIn("stalls"))
        if (!name.ends_with("-food")) checkStall(name);
    checkTutorials();
    PoolItemDatabase::giftItemPool();
    PoolItemDatabase::dailyItemPool();
    for (auto& line : LocalizationManager::problems()) report(line);
    // The handler holds a reference to the local set, so it is replaced before the set goes out of
    // scope.
    onReport({});
    std::printf("%zu problems\n", problems.size());
    return problems.empty() ? 0 : 1;
}
