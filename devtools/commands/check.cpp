#include "devtools/commands/check.h"

#include "app/types.h"
#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "engine/core/log.h"
#include "engine/core/suggest.h"
#include "engine/data/files.h"
#include "engine/draw/atlas.h"
#include "engine/platform/services/services.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/people/looks.h"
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

void needDrawing(const Origin& where, const std::string& name) {
    if (!Atlas::game().find(name)) where.complain(Atlas::game().suggest(name));
}

void needText(const Origin& where, const std::string& key) {
    for (auto& language : LocalizationManager::languages())
        if (!key.empty() && !LocalizationManager::hasKey(key, language))
            where.complain("no " + language + " text \"" + key + "\"");
}

static void collectNames(const Object& object, std::set<std::string>& names) {
    names.insert({object.name(), object.tag});
    for (auto& part : object.children()) collectNames(*part, names);
}

std::set<std::string> namesInScene() {
    std::set<std::string> names;
    for (auto& root : World::the().roots()) collectNames(*root, names);
    return names;
}

void checkThingsOf(const Tutorial& tutorial, const std::set<std::string>& madeInPlay) {
    std::set<std::string> names = namesInScene();
    names.insert(madeInPlay.begin(), madeInPlay.end());
    for (auto& line : tutorial.line) {
        std::vector<std::string> things = line.touch;
        things.insert(things.end(), {line.to, line.first, line.wait, line.show});
        things.insert(things.end(), line.meanwhile.begin(), line.meanwhile.end());
        for (auto& name : things)
            if (!name.empty() && !names.contains(name))
                line.written.complain("the scene has no \"" + name + "\"" +
                                      didYouMean(name, {names.begin(), names.end()}));
    }
}

static void checkTutorial(const Tutorial& tutorial) {
    int steps = 1;
    for (std::size_t i = 0; i < tutorial.line.size(); ++i) {
        const TutorialLine& line = tutorial.line[i];
        steps += !line.onlyTalks() && line.counts;
        if (line.silent && line.onlyTalks()) line.written.complain("this line neither talks nor waits for anything");
        if (line.silent) continue;
        auto& speaker = line.speaker.empty() ? tutorial.speaker : line.speaker;
        needDrawing(line.written, "portrait-" + speaker);
        needText(line.written, "Speaker_" + speaker);
        needText(line.written, tutorial.textKey(i));
    }
    if (tutorial.done && steps != tutorial.done)
        tutorial.written.complain("its steps count to " + std::to_string(steps) + ", not to " +
                                  std::to_string(tutorial.done));
    if (tutorial.menu.empty()) return;
    Play play(tutorial.menu);
    checkThingsOf(tutorial);
}

static void checkStreet() {
    for (auto& stall : allStalls()) {
        Origin list{"tables/stalls.cpp, " + stall.name + ": "};
        for (std::string kind : {"stall-", "sign-", "shutters-"})
            if (stall.lock || kind != "shutters-") needDrawing(list, kind + stall.picture);
        for (auto key : {stall.name, stall.refusal, stall.opened}) needText(list, key);
    }
}

std::set<std::string> findAllProblems() {
    std::set<std::string> problems;
    onReport([&](const std::string& line) { problems.insert(line); });
    addAllTypes();
    {
        LocalServices phone;
        for (auto& name : filesIn("scenes")) scenes::open(name);
        scenes::open("MainMenu");
        for (auto& name : filesIn("templates")) scenes::make(name).destroy();
        World::the().clear();
    }
    for (auto& name : filesIn("guests")) Looks::of(name);
    for (auto& tutorial : Tutorial::all()) checkTutorial(tutorial);
    for (auto& stall : allStalls())
        if (stall.hasOwnTable()) checkStall(stall);
    checkCarnival();
    World::the().clear();
    checkStreet();
    PoolItemDatabase::giftItemPool();
    PoolItemDatabase::dailyItemPool();
    for (auto& line : LocalizationManager::problems()) report(line);
    onReport({});
    return problems;
}

int commands::check(const Words&) {
    OwnHome home;
    std::size_t problems = findAllProblems().size();
    std::printf("%zu problems\n", problems);
    return problems ? 1 : 0;
}
