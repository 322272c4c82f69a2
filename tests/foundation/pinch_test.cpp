/*
 * Feeds finger and wheel events into the game and listens for the pinch amounts that come out.
 * Fingers go the whole way through the SDL queue and the window, one event per frame, while the
 * wheel event is fed in directly.
 */
#include "devtools/play.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/scene/scene_file.h"
#include "foundation/input_gesture_manager.h"

#include <SDL.h>

TEST(Pinch, ComesFromExactlyTwoFingersOnTheWindow) {
    Window window{"test", {200, 100}};
    Play play{"FirstScene"};
    view::resize({200, 100});
    scenes::open("FirstScene");
    // The scene has been opened twice by now, yet there must be one manager.
    EXPECT_EQ(World::the().all<InputGestureManager>().size(), 1u);
    std::optional<float> pinch;
    InputGestureManager::pinchInputEvent.add([&](float amount) { pinch = amount; });

    struct Step {
        SDL_EventType type;
        SDL_FingerID finger;
        float x;
        std::optional<float> pinch;
    };
    // The amount is the change in distance: fingers at 0.3 and 0.6 are 0.3 apart, moving to 0.65
    // makes 0.35, so 0.05. What moves under three fingers is not made up for later: 0.7 to 0.8
    // gives 0.1, not 0.15.
    for (auto& step : {Step{SDL_FINGERDOWN, 1, 0.4f}, Step{SDL_FINGERMOTION, 1, 0.3f}, Step{SDL_FINGERDOWN, 2, 0.6f},
                       Step{SDL_FINGERMOTION, 2, 0.65f, 0.05f}, Step{SDL_FINGERMOTION, 1, 0.5f, -0.2f},
                       Step{SDL_FINGERDOWN, 3, 0.9f}, Step{SDL_FINGERMOTION, 2, 0.7f}, Step{SDL_FINGERUP, 3, 0.9f},
                       Step{SDL_FINGERMOTION, 2, 0.8f, 0.1f}, Step{SDL_FINGERUP, 1, 0.4f}}) {
        SDL_Event event{};
        event.tfinger = {.type = step.type, .touchId = 7, .fingerId = step.finger, .x = step.x, .y = 0.5f};
        SDL_PushEvent(&event);
        for (auto& one : window.events()) finger::feed(one);
        pinch.reset();
        game::frame(0.01);
        // Here 9 means no pinch; distances between 0 and 1 cannot reach it.
        EXPECT_NEAR(pinch.value_or(9), step.pinch.value_or(9), 0.001f) << step.finger << " at " << step.x;
    }
}

TEST(Pinch, ComesFromTheWheelOnlyForWhoAsks) {
    Play play{"FirstScene"};
    std::vector<float> pinches;
    InputGestureManager::pinchInputEvent.add([&](float amount) { pinches.push_back(amount); });
    finger::feed({.kind = WindowEvent::scrolled, .scroll = {0, 2}});
    for (int frame = 0; frame < 2; ++frame) {
        game::frame(0.01);
        // The scroll counts in its own frame and only through this call, hence a single 2.
        InputGestureManager::the()->updateMousePinch();
    }
    EXPECT_EQ(pinches, std::vector{2.f});
}
