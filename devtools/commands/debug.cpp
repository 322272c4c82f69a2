/*
 * Runs the game in a window from the named scene, or from FirstScene without one, and makes the
 * debug panel once a scene has loaded.
 */
#include "app/window_game.h"
#include "devtools/commands/commands.h"
#include "devtools/debugpanel/debug_panel.h"
#include "engine/platform/files.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"

#include <cstdio>

int commands::debug(const Words& words) {
    std::string scene = words.empty() ? "FirstScene" : words[0];
    if (words.size() > 1 || !scenes::exists(scene)) {
        std::fprintf(stderr,
                     "usage: ./run debug [SCENE], as in demos/ColliderKit, demos/StaggeredGrid or demos/TileMap\n");
        return 2;
    }
    // Cheats never reach the real player's progress.
    auto home = files::playerFolder() / "debug";
    std::filesystem::create_directories(home);
    // Set before playInWindow starts the game; true replaces a value that the shell already gave.
    setenv("GERAI_HOME", home.c_str(), true);
    // Later loads find the panel that the first one made.
    World::the().sceneLoaded.add([](const std::string&) { debugpanel::DebugPanelController::the(); });
    return playInWindow(scene);
}
