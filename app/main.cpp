// The players' program: the game, and nothing else.
#include "app/window_game.h"
#include "engine/data/files.h"

#include <cstdio>
#include <stdexcept>

static void refuseBrokenFile(const std::string& what) {
    throw std::runtime_error("Gerai must be installed again, for one of its files is missing or damaged:\n" + what);
}

int main() try {
    // Must be set before playInWindow, which opens the scenes: the exception then unwinds to
    // main's handler, which prints it and returns 1.
    assets::broken = refuseBrokenFile;
    return playInWindow();
} catch (const std::runtime_error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
