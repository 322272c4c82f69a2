/*
 * Tries out the game's files and counts what is wrong with them. Five stages read the tables, the
 * HUD and the scenes, compare them with one another, and then open and play them; the first stage
 * that finds something is the last one to run. What is reported meanwhile goes into one set in
 * findAllProblems, so the same line counts once. When something throws or crashes, the component
 * at work is asked for the place to name. The exit code is 1 when there are problems.
 */
#include "devtools/commands/check.h"

#include "app/types.h"
#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "devtools/types.h"
#include "engine/core/log.h"
#include "engine/core/suggest.h"
#include "engine/data/files.h"
#include "engine/draw/atlas.h"
#include "engine/draw/view.h"
#include "engine/platform/services/services.h"
#include "engine/platform/speaker.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/people/looks.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up.h"
#include "meta/map/stall_icon.h"
#include "meta/services/daily/daily_login.h"
#include "meta/services/shop/iap_button.h"
#include "meta/tutorials/tutorials.h"
#include "save/pool_item_database.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <set>

// The names of all files of a folder below assets/, without their ending.
static std::set<std::string> filesIn(const std::string& folder) {
    // Names are relative to the folder: scenes/a/b.xml gives a/b when asked for scenes. A folder
    // that can't be opened gives an empty set, and files that differ just in their ending give one
    // name.
    std::set<std::string> names;
    std::error_code none;
    for (auto& entry : std::filesystem::recursive_directory_iterator(assets::folder() / folder, none))
        if (entry.is_regular_file())
            names.insert(
                std::filesystem::relative(entry.path(), assets::folder() / folder).replace_extension().string());
    return names;
}

void needDrawing(const Origin& where, const std::string& name) {
    if (auto what = missingDrawing(name); !what.empty()) where.complain(what);
}

void needText(const Origin& where, const std::string& key) {
    // An empty key stands for no text at all, and is let through.
    if (auto what = missingText(key); !key.empty() && !what.empty()) where.complain(what);
}

static void collectNames(const Object& object, std::set<std::string>& names) {
    // Tags count as names too, so that a tutorial's line may refer to either.
    names.insert({object.name(), object.tag});
    for (auto& part : object.children()) collectNames(*part, names);
}

std::set<std::string> namesInScene() {
    std::set<std::string> names;
    for (auto& root : World::the().roots()) collectNames(*root, names);
    return names;
}

void checkThingsOf(const Tutorial& tutorial, const std::set<std::string>& madeInPlay) {
    // Goes by the scene that is open now, so the tutorial's own must be open. madeInPlay adds
    // things that this scene doesn't hold yet.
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
    if (!tutorial.menu.empty() && !scenes::exists(tutorial.menu))
        tutorial.written.complain("there is no scene \"" + tutorial.menu + "\"");
    // The tutorial counts itself here, so 1 is right and 2 is a clash.
    auto hasItsKey = [&](const Tutorial& other) { return other.file == tutorial.file && other.key == tutorial.key; };
    if (!tutorial.key.empty() && std::ranges::count_if(Tutorial::all(), hasItsKey) > 1)
        tutorial.written.complain("another tutorial of this file has the key \"" + tutorial.key + "\"");
    // Starts at 1, and each line that asks for something and counts adds 1: with three such lines,
    // done has to be 4. A done of 0 isn't compared.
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
    // Lines count from 0, so this key is one past the last line; a text under it has no line to go
    // with.
    if (LocalizationManager::hasKey(tutorial.textKey(tutorial.line.size())))
        tutorial.written.complain("there are texts for more lines");
    if (tutorial.done && steps != tutorial.done)
        tutorial.written.complain("its steps count to " + std::to_string(steps) + ", not to " +
                                  std::to_string(tutorial.done));
}

static void checkStreet() {
    for (auto& stall : allStalls()) {
        Origin list{"tables/stalls.cpp, " + stall.name + ": "};
        // Only a stall that can be locked needs a drawing of its shutters.
        for (std::string kind : {"stall-", "sign-", "shutters-"})
            if (stall.lock || kind != "shutters-") needDrawing(list, kind + stall.file);
        for (auto key : {stall.name, stall.refusal, stall.opened}) needText(list, key);
    }
}

static void checkSounds() {
    for (auto& name : filesIn("sound")) {
        // filesIn has cut off the ending, so .ogg is put back; a file of another kind then has no
        // such path, and is passed over.
        const std::string file = "sound/" + name + ".ogg";
        const auto path = assets::folder() / file;
        if (std::filesystem::exists(path) && !Speaker::canPlay(path))
            Origin{file + ":1: "}.complain("this is no sound in Ogg Vorbis");
    }
}

static void readTables() {
    // The results are dropped: what matters is that each table is read once, and that its mistakes
    // are reported on the way.
    for (auto& stall : allStalls())
        if (stall.hasOwnTable()) StallTable::of(stall.name);
    for (auto& name : filesIn("guests")) Looks::of(name);
    Tutorial::all();
    PowerUpData::all();
    DailyLogin::list();
    PoolItemDatabase::giftItemPool();
    PoolItemDatabase::dailyItemPool();
    SoundHandler::readTable();
    checkSounds();
}

static void readHud() { scenes::proofread("templates/hud"); }

// Scenes refer to the HUD, and some templates to the map.
static void readScenes() {
    LocalServices phone;
    GUIManager::the();
    for (auto& name : filesIn("scenes")) scenes::proofread("scenes/" + name);
    scenes::open("MainMenu");
    for (auto& name : filesIn("templates")) scenes::proofread("templates/" + name);
    World::the().clear();
}

// Whether what the files say goes together.
static void compareAll() {
    checkStreet();
    checkTexts();
    for (auto& stall : allStalls())
        if (stall.hasOwnTable()) checkTable(stall);
    for (auto& tutorial : Tutorial::all()) checkTutorial(tutorial);
}

// Panels that are closed at first would tell only a player what they lack.
static void openAll(const std::vector<std::unique_ptr<Object>>& objects) {
    std::vector<Ref<Object>> now;  // what opens may add or take away others
    for (auto& one : objects) now.push_back(one.get());
    for (auto& one : now) {
        // Asked twice, since being opened may take away the object itself. Its children are read
        // only afterwards, so that those made by the opening are opened too.
        if (one) one->setActive(true);
        if (one) openAll(one->children());
    }
}

static void checkMap() {
    for (auto& stall : allStalls()) {
        // Stalls are compared by address, as entries of one list. A stall with no icon is reported
        // as well as one with two.
        auto isIts = [&](const StallIcon* icon) { return &stallOf(icon->shop) == &stall; };
        if (auto count = std::ranges::count_if(World::the().all<StallIcon>(), isIts); count != 1)
            Origin{"scenes/MainMenu.xml:1: "}.complain("the map has " + std::to_string(count) + " icons of " +
                                                       stall.name);
    }
}

static void playAll() {
    {
        // The inner block ends these services after the World is cleared and before the first Play
        // below is made.
        LocalServices phone;
        for (auto& name : filesIn("scenes")) {
            scenes::open(name);
            if (!find<Camera>()) Origin{"scenes/" + name + ".xml:1: "}.complain("nothing is seen without a Camera");
            // Comes before anything is opened or updated, so that the references are still those
            // of the file.
            checkReferences();
            openAll(World::the().roots());
            World::the().update();
            phone.finish();  // the price list comes
            for (auto* button : World::the().all<IAPButton>())
                if (!services().store.find(button->product))
                    button->written.complain("services/products.json has no \"" + button->product + "\"");
        }
        scenes::open("MainMenu");
        checkMap();
        for (auto& name : filesIn("templates")) scenes::make(name).destroy();
        World::the().clear();
    }
    for (auto& tutorial : Tutorial::all())
        if (!tutorial.menu.empty()) {
            Play play(tutorial.menu);
            checkThingsOf(tutorial);
        }
    for (auto& stall : allStalls())
        if (stall.hasOwnTable()) checkPlay(stall);
    checkCarnival();
}

// A slip that no rule foresees may still bring the game down. Then the component that was at work names its line.
static void complainOfWhoIsAtWork(const std::string& what) {
    auto* actor = World::the().acting();
    // The fallback when nobody is at work, or when the component has no place in a file: the first
    // line of the open scene.
    Origin scene{"scenes/" + World::the().scene() + ".xml:1: "};
    (actor && !actor->written.place.empty() ? actor->written : scene)
        .complain((actor ? actor->type().name : "it") + " can't work like this: " + what);
}

static void gameCrashed(int signal) {
    complainOfWhoIsAtWork(signal == SIGFPE ? "it divides by 0" : "something that it needs is missing");
    // Returning after a bad access would run into it again. _Exit leaves without destructors,
    // which can't be relied on after a crash.
    std::_Exit(1);
}

std::set<std::string> findAllProblems() {
    std::set<std::string> problems;
    onReport([&](const std::string& line) { problems.insert(line); });
    addAllTypes();
    addToolkitTypes();
    try {
        // Each stage leans on what the one before has found in order.
        for (auto* stage : {readTables, readHud, readScenes, compareAll, playAll})
            if (problems.empty()) stage();
    } catch (const std::exception& error) {
        // The listener is still set, so the exception becomes a problem like the others and the
        // count isn't 0.
        complainOfWhoIsAtWork(error.what());
    }
    // The listener holds a reference to the local set, so it has to go before the function
    // returns.
    onReport({});
    return problems;
}

int commands::check(const Words&) {
    OwnHome home;
    // SIGABRT takes in failed assertions and exceptions that nobody catches.
    for (int signal : {SIGSEGV, SIGFPE, SIGABRT}) std::signal(signal, gameCrashed);
    std::size_t problems = findAllProblems().size();
    std::printf("%zu problems\n", problems);
    return problems ? 1 : 0;
}
