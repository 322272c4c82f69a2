// The players' program: the game, and nothing else.
#include "app/window_game.h"

#include <cstdio>
#include <stdexcept>

int main() try { return playInWindow(); } catch (const std::runtime_error& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
