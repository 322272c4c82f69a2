/*
 * Plays the game if there are no arguments; otherwise the first word picks a command, which gets
 * the words after it and returns the exit code. An unknown word ends with 2, a runtime_error with
 * its message and 1.
 */
#include "devtools/commands.h"
#include "devtools/types.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/platform/services/services.h"
#include "engine/platform/speaker.h"
#include "engine/platform/window.h"
#include "engine/scene/scene_file.h"

#include <cstdio>
#include <map>
#include <stdexcept>

static int play() {
    Window window("Gerai");
    Speaker speaker;
    LocalServices phone;
    phone.browser.isReal = true;
    speaker.prepare(assets::folder() / "sound/effects");
    game::setSpeaker(&speaker);
    // Before the first scene is opened, since its file can only name types that are registered.
    addAllTypes();
    scenes::open("FirstScene");
    game::play(window);
    phone.finish();
    // The speaker lives in this function, so the global pointer must be cleared before it goes.
    game::setSpeaker(nullptr);
    return 0;
}

int main(int count, char** words) {
    const std::map<std::string, int (*)(const commands::Words&)> doors{
        {"shot", commands::shot}, {"check", commands::check}, {"robot", commands::robot}, {"bench", commands::bench},
        {"serve", commands::serve}};
    try {
        if (count == 1) return play();
        if (std::string(words[1]) == "measured") return commands::measure(), play();  // by ./run bench
        auto door = doors.find(words[1]);
        if (door != doors.end()) return door->second({words + 2, words + count});
        std::fprintf(stderr, "There is no \"%s\"; ./run help lists what there is.\n", words[1]);
        return 2;
    } catch (const std::runtime_error& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
