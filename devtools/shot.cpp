/*
 * Paints one picture of a scene into a file, as a command with options. The words are sorted into
 * plain ones and options and checked before the game starts, so a wrong command line ends early
 * with 2. Then the scene is played in the wanted size and language, the touches are made in their
 * order, the wait of --after follows, and the last painting is saved. A picture that can't be
 * saved gives 1.
 */
#include "devtools/commands.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "engine/core/numbers.h"
#include "engine/draw/stage.h"
#include "engine/draw/view.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "save/hud/gui_manager.h"

#include <cstdio>
#include <map>

static int usage(const std::string& wrong) {
    std::fprintf(stderr, "%s\nusage: ./run shot SCENE out.png [--size 1280x720] [--after 12s]"
                 " [--language Malay] [--tap 'MenuButton, 8s, Pan>Plate 1, Ayam>'] [--to SCENE: on the way there]"
                 " [--message KEY: with that text in the message box] [--panel RatePanel: of the HUD]\n", wrong.c_str());
    return 2;
}

// "Pan" is tapped, "Pan>Plate 1" dragged there, "Pan>Plate 1>" held there, "8s" waited.
static void touch(Play& play, const std::string& what) {
    // A name that merely ends in s, such as Glass, has no number before the s and is touched like
    // the others.
    auto wait = what.ends_with('s') ? toNumber(what.substr(0, what.size() - 1)) : std::nullopt;
    if (wait) return void(play.wait(static_cast<float>(*wait)));
    std::istringstream way(what);
    std::string name;
    // The first name is pressed and the later ones are moved to. A closing > adds no empty name,
    // since getline finds nothing after it.
    for (bool down = false; std::getline(way, name, '>'); down = true) down ? play.moveTo(name) : play.hold(name);
    if (!what.ends_with('>')) play.release();
}

// Searches depth first, the object itself included, and gives null if no part has the name.
static Object* findOff(Object& above, const std::string& name) {
    if (above.name() == name) return &above;
    for (auto& part : above.children())
        if (auto* found = findOff(*part, name)) return found;
    return nullptr;
}

int commands::shot(const Words& words) {
    Words plain;
    // The defaults double as the list of known options: a name without an entry here is refused.
    std::map<std::string, std::string> options{{"--size", "1920x1080"}, {"--after", "1s"}, {"--language", "English"}, {"--level", "0"},
                                               {"--to", ""}, {"--message", ""}, {"--panel", ""}, {"--tap", ""}};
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
    if (std::sscanf(options["--size"].c_str(), "%dx%d", &size.w, &size.h) != 2 || size.w < 1 || size.h < 1 || size.w > 8192 || size.h > 8192)
        return usage("--size is width x height, as in 1280x720");
    std::string after = options["--after"];
    // The s may be left out: 12s and 12 both give 12.
    if (after.ends_with('s')) after.pop_back();
    auto seconds = toNumber(after);
    if (!seconds || *seconds < 0) return usage("--after is a time, as in 12s");

    OwnHome home;
    Painter painter(size);
    Stage stage(painter);
    view::resize({static_cast<float>(size.w), static_cast<float>(size.h)});
    LocalizationManager::changeLanguage(options["--language"]);
    Play play(plain[0], Level{std::atoi(options["--level"].c_str())});
    // The arrival isn't awaited here, so the touches and --after decide how much of the way the
    // picture shows.
    if (!options["--to"].empty()) Loading::loadingGUI(options["--to"]);
    if (auto& key = options["--message"]; !key.empty())
        MessageBox::instance().show(LocalizationManager::localize(key), MessageBoxButtons::YesNo);
    if (auto& panel = options["--panel"]; !panel.empty()) GUIManager::the().changePanel(findOff(*GUIManager::the().object().parent(), panel));
    std::istringstream touches(options["--tap"]);
    // std::ws drops the blank after a comma. With "MenuButton, 8s" the game runs for 1 s, the
    // button is tapped, and 1 + 8 s pass before --after begins to count.
    for (std::string what; std::getline(touches >> std::ws, what, ',');) touch(play.wait(1), what);
    play.wait(static_cast<float>(*seconds));
    stage.show();
    stage.show();  // some things change their look while they are drawn for the first time
    return painter.savePicture(plain[1]) ? 0 : 1;
}
