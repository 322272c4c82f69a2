/*
 * Takes one picture of a scene and saves it to a file. The words are sorted into a scene, a file
 * and options; bad ones end the run with exit code 2. Then the drawing is set up, progress is
 * written if a level is given, and Play opens the scene. Panels and messages come next, then
 * cooking, then the taps, then the dish and the last wait, so each step acts on what the former
 * ones left on the screen.
 */
#include "app/types.h"
#include "devtools/await_carnival.h"
#include "devtools/commands/commands.h"
#include "devtools/debugpanel/debug_panel.h"
#include "devtools/known_stalls.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "devtools/prototypes/multisprite_creator.h"
#include "devtools/robot/player.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/draw/sprite.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

#include <cstdio>
#include <map>

static int usage(const std::string& wrong) {
    std::fprintf(stderr,
                 "%s\nusage: ./run shot SCENE out.png [--size 1280x720] [--after 12s]"
                 " [--language Malay] [--level 12: who has come that far] [--cook 40s: by a good cook] [--tap "
                 "'MenuButton, 8s, Pan>Plate 1, Ayam>'] [--to SCENE: on the way there]"
                 " [--message KEY: with that text in the message box] [--panel RatePanel: of the HUD]"
                 " [--online yes: with news and Carnival from the stand-in]"
                 " [--dish 'nasilemak, sambal': those foods of the scene's stall, large]\n",
                 wrong.c_str());
    return 2;
}

// "12s"; none if it is no time.
static std::optional<Seconds> timeOf(std::string words) {
    // The s may be left out: "12s" and "12" both give 12. A negative number gives none, as does
    // text that is no number.
    if (words.ends_with('s')) words.pop_back();
    auto seconds = toNumber(words);
    return seconds && *seconds >= 0 ? std::optional(static_cast<Seconds>(*seconds)) : std::nullopt;
}

// "Pan" is tapped, "Pan>Plate 1" dragged there, "Pan>Plate 1>" held there, "8s" waited.
static void touch(Play& play, const std::string& what) {
    // A name that merely ends in s is no number before it, so it goes on as a touch.
    auto wait = what.ends_with('s') ? toNumber(what.substr(0, what.size() - 1)) : std::nullopt;
    if (wait) return void(play.wait(static_cast<float>(*wait)));
    std::istringstream way(what);
    std::string name;
    // The first name puts the finger down and each later one moves it. "Pan>Plate 1" holds Pan,
    // moves to Plate 1 and lets go below. A closing > adds no empty name; it only keeps the finger
    // down for the next touch.
    for (bool down = false; std::getline(way, name, '>'); down = true)
        if (down)
            play.moveTo(name);
        else
            play.hold(name);
    if (!what.ends_with('>')) play.release();
}

// All levels before this one are won and most of what they brought is improved, in the stall that the scene belongs to
// and in those before it. The map belongs to the newest stall.
static void comeFar(const std::string& scene, int level) {
    // Changed in place. The caller builds Play afterwards, so the scene opens with this progress.
    auto& save = SaveData::gameData();
    save.totalMoney = 2480;
    save.gems = 36;
    save.playerLevel = 8;
    save.playerExp = 120;
    auto& kitchen = save.kitchenData;
    for (auto* lesson : {&kitchen.tutorialMenu, &kitchen.tutoriallLevel, &kitchen.tutorialKitchenUpgrade,
                         &kitchen.tutorialInteriorUpgrade})
        lesson->setDone(true);
    knowTheNewStalls();
    for (auto& boost : PowerUpData::all()) boost.storeAmount() = 2;
    std::vector<const Stall*> open;
    // Goes through the stalls in the order of their names' list and stops after the one that owns
    // the scene. A scene of no stall, such as the map, never stops it, so all with their own table
    // are opened and the last counts as the newest.
    for (auto& [name, number] : namesOf(ShopName{})) {
        auto& stall = stallOf(static_cast<ShopName>(number));
        if (stall.hasOwnTable()) open.push_back(&stall);
        if (scene == stall.play || scene == stall.levels || scene == stall.shop || scene == stall.interior) break;
    }
    for (auto* stall : open) {
        // Not every stall has a lock in the save, so the member pointer can be null.
        if (stall->lock) save.*stall->lock = false;
        auto& table = StallTable::of(stall->name);
        // The last stall stands at the asked level. Those before it stand one past their end: with
        // 40 levels, now is 41 and all 40 are won.
        int now = stall == open.back() ? level : table.levels.count + 1;
        for (auto& row : table.levelScoreData.levelScoring) {
            if (row.level <= now) row.unlock() = 1;
            // Every fourth level gets two stars and the others three, so the level list shows
            // both: level 8 gets scoreStar2, level 9 scoreStar3. The level that is now due is open
            // but has no score.
            if (row.level < now) row.playerHighScore() = row.level % 4 ? row.scoreStar3 : row.scoreStar2;
        }
        for (std::size_t i = 0; i < table.item.size(); ++i) {
            // Items that come later than this level, or have no level at all, stay as they are.
            // The same index is used for item and upgradeItem, so both lists must keep one order.
            if (table.item[i].from.empty() || table.item[i].from[0] > now) continue;
            const UpgradeItem& item = table.upgradeItem[i];
            // One step for every 8 levels since the item came, as far as it has steps: from level
            // 6 to level 30 makes 24 / 8, so it is improved up to step 3.
            item.unlock() = true;
            while (item.nextStep() && item.level() < (now - item.from) / 8) table.improve(item);
        }
    }
}

// What a good player has done after that time.
static void cook(Play& play, float time) {
    // Leaves before a player is sought, as 0s is the default and many scenes are not for cooking.
    if (time <= 0) return;
    auto player = playerOf(stallHere());
    constexpr Seconds pace = 1.3f;
    for (double end = Time::real() + time; Time::real() < end;) {
        // The time that an act takes is part of the pace: after an act of 0.4s it waits 0.9s more.
        // With no act to do, the whole 1.3s is waited.
        double next = Time::real() + pace;
        if (auto act = player->next(pace)) perform(play, *act);
        play.wait(static_cast<float>(next - Time::real()));
    }
}

// Goes depth first and begins with the object itself, so of several parts with one name the first
// found wins. Null if there is none.
static Object* findOff(Object& above, const std::string& name) {
    if (above.name() == name) return &above;
    for (auto& part : above.children())
        if (auto* found = findOff(*part, name)) return found;
    return nullptr;
}

// Above all else, on a sheet of paper.
static bool showDish(const std::string& foods) {
    Object& paper = World::the().add("dish");
    paper.scale = {3, 3};
    auto& sheet = paper.add<Sprite>();
    sheet.size = {2000, 2000};
    sheet.colour = {255, 243, 220};
    sheet.layer = Layer::loading;
    auto& creator = paper.add<prototypes::MultispriteCreator>();
    std::istringstream list(foods);
    // The blanks after a comma are skipped, so "nasilemak, sambal" gives two names without a
    // leading space. The list must be complete before createItem.
    for (std::string food; std::getline(list >> std::ws, food, ',');) creator.dish.push_back(food);
    creator.createItem();
    // False if nothing was made from these foods; the caller then answers with the usage.
    return static_cast<bool>(creator.createdItem);
}

int commands::shot(const Words& words) {
    Words plain;
    std::map<std::string, std::string> options{{"--size", "1920x1080"}, {"--after", "1s"}, {"--language", "English"},
                                               {"--level", "0"},        {"--cook", "0s"},  {"--to", ""},
                                               {"--message", ""},       {"--panel", ""},   {"--tap", ""},
                                               {"--online", "no"},      {"--dish", ""}};
    // An option takes the next word whatever it looks like. Words without -- can stand anywhere
    // between the options, and exactly two must remain: first the scene, then the file.
    for (std::size_t i = 0; i < words.size(); ++i) {
        if (!words[i].starts_with("--"))
            plain.push_back(words[i]);
        else if (!options.contains(words[i]) || i + 1 == words.size())
            return usage("Unknown or unfinished: " + words[i]);
        else
            options[words[i]] = words[i + 1], ++i;
    }
    if (plain.size() != 2) return usage("A scene and a file are needed.");

    Size size;
    if (std::sscanf(options["--size"].c_str(), "%dx%d", &size.w, &size.h) != 2 || size.w < 1 || size.h < 1 ||
        size.w > 8192 || size.h > 8192)
        return usage("--size is width x height, as in 1280x720");
    auto after = timeOf(options["--after"]), cooking = timeOf(options["--cook"]);
    if (!after || !cooking) return usage("--after and --cook are times, as in 12s");

    OwnHome home;
    dice::seed(1);  // the same picture each time
    // The stage draws through this painter, so the painter comes first and outlives it.
    Painter painter(size);
    Stage stage(painter);
    view::resize({static_cast<float>(size.w), static_cast<float>(size.h)});
    LocalizationManager::changeLanguage(options["--language"]);
    // Text that is no number gives 0, and 0 leaves the progress untouched.
    int level = std::atoi(options["--level"].c_str());
    // Before Play, which builds the scene out of these types.
    addAllTypes();
    if (level > 0) comeFar(plain[0], level);
    Play play(plain[0], Level{level});
    if (options["--online"] == "yes") {
        play.phone.settings.clear();
        awaitCarnival(play);
    }
    if (!options["--to"].empty()) Loading::loadingGUI(options["--to"]);
    if (auto& key = options["--message"]; !key.empty())
        MessageBox::the().show(LocalizationManager::localize(key), MessageBoxButtons::YesNo);
    // The debug panel is opened by its own controller; the others are looked up by name below the
    // parent of the HUD.
    if (auto& panel = options["--panel"]; panel == "DebugPanel")
        debugpanel::DebugPanelController::the().toggle();
    else if (!panel.empty())
        GUIManager::the().changePanel(findOff(*GUIManager::the().object().parent(), panel));
    cook(play, *cooking);
    std::istringstream touches(options["--tap"]);
    // Each touch is preceded by one second, so "MenuButton, 8s, Pan" taps after 1s and again after
    // 1 + 8 + 1 more.
    for (std::string what; std::getline(touches >> std::ws, what, ',');) touch(play.wait(1), what);
    if (auto& dish = options["--dish"]; !dish.empty() && !showDish(dish))
        return usage("The stall of this scene has no such foods: " + dish);
    play.wait(*after);
    stage.show();
    stage.show();  // some things change their look while they are drawn for the first time
    return painter.savePicture(plain[1]) ? 0 : 1;
}
