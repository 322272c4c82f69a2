/*
 * Takes the focus from the window, runs the game loop until it is told to quit and checks that
 * real time stood still.
 */
#include "engine/game.h"
#include "engine/core/clock.h"
#include "engine/platform/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

static void happen(SDL_EventType type, Uint8 toWindow = SDL_WINDOWEVENT_NONE) {
    SDL_Event event{};
    event.window = {.type = static_cast<Uint32>(type), .event = toWindow};
    SDL_PushEvent(&event);
}

TEST(Game, StandsStillWhileThePlayerIsAway) {
    Window window("test", {200, 100});
    window.events();
    happen(SDL_WINDOWEVENT, SDL_WINDOWEVENT_FOCUS_LOST);
    struct : Mortal {
    } player;
    // The quit is pushed from within the callback, so it can't come before the loop has noticed
    // the lost focus.
    game::backgrounded.add(&player, [](bool) { happen(SDL_QUIT); });
    double before = Time::real();
    game::play(window);
    EXPECT_EQ(Time::real(), before);
}
