/*
 * Feeds hand-made SDL events to a real Window and checks the single stream of touches that comes
 * out, then the window's size limit and its error without a screen. The fixture pushes finger,
 * mouse and window events onto SDL's queue; touches() has window.events() collect them and
 * flattens the touches into one string. Pushing everything first and reading once stands for one
 * frame's worth of input.
 */
#include "engine/platform/window.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace {

// A window on SDL's dummy screen, and hands to touch it with.
struct OneFinger : testing::Test {
    Window window{"test", {200, 100}};

    void finger(SDL_EventType type, SDL_FingerID id, float x, float y) {
        SDL_Event e{};
        // SDL gives finger places as fractions of the window: 0.5, 0.5 in this 200 by 100 window
        // must come out as 100,50.
        e.tfinger = {.type = type, .touchId = 7, .fingerId = id, .x = x, .y = y};
        SDL_PushEvent(&e);
    }
    void button(SDL_EventType type, int x, int y, Uint32 which = 0, Uint8 which_button = SDL_BUTTON_LEFT) {
        SDL_Event e{};
        e.button = {.type = type, .which = which, .button = which_button, .x = x, .y = y};
        SDL_PushEvent(&e);
    }
    void windowEvent(Uint8 event) {
        SDL_Event e{};
        e.window = {.type = SDL_WINDOWEVENT, .event = event};
        SDL_PushEvent(&e);
    }

    // "begin 20,10 end 20,10"
    std::string touches() {
        // Indexed by the phase's number, so the order here must follow that enum.
        const char* phases[] = {"begin", "move", "end", "cancelled"};
        std::string all;
        for (const WindowEvent& event : window.events())
            if (event.kind == WindowEvent::touched)
                all += (all.empty() ? "" : " ") + std::string(phases[event.touch.phase]) + ' ' +
                       std::to_string(int(event.touch.position.x)) + ',' + std::to_string(int(event.touch.position.y));
        return all;
    }
};

}  // namespace

TEST_F(OneFinger, TheSecondFingerIsIgnoredEvenAfterTheFirstIsLifted) {
    finger(SDL_FINGERDOWN, 1, 0.5, 0.5);
    finger(SDL_FINGERDOWN, 2, 0.1, 0.1);
    finger(SDL_FINGERMOTION, 2, 0.2, 0.2);
    finger(SDL_FINGERMOTION, 1, 0.75, 0.5);
    finger(SDL_FINGERUP, 1, 0.75, 0.5);
    // Finger 2 is still down, but it landed while finger 1 was held, so it must not take over.
    finger(SDL_FINGERMOTION, 2, 0.3, 0.3);
    finger(SDL_FINGERUP, 2, 0.3, 0.3);
    EXPECT_EQ(touches(), "begin 100,50 move 150,50 end 150,50");
}

TEST_F(OneFinger, TwoTapsInOneFrameBothArrive) {
    for (int x : {10, 20}) {
        button(SDL_MOUSEBUTTONDOWN, x, 5);
        button(SDL_MOUSEBUTTONUP, x, 5);
    }
    EXPECT_EQ(touches(), "begin 10,5 end 10,5 begin 20,5 end 20,5");
}

TEST_F(OneFinger, AMouseMadeUpFromTouchesAndOtherButtonsDoNotCount) {
    // SDL also makes mouse events out of touches, under this id; counting them would report a tap
    // twice.
    button(SDL_MOUSEBUTTONDOWN, 10, 5, SDL_TOUCH_MOUSEID);
    button(SDL_MOUSEBUTTONUP, 10, 5, SDL_TOUCH_MOUSEID);
    button(SDL_MOUSEBUTTONDOWN, 10, 5, 0, SDL_BUTTON_RIGHT);
    EXPECT_EQ(touches(), "");
}

TEST_F(OneFinger, LosingTheWindowCancelsWhatIsHeld) {
    finger(SDL_FINGERDOWN, 1, 0.5, 0.5);
    windowEvent(SDL_WINDOWEVENT_FOCUS_LOST);
    // The touch was cancelled by the line before, so neither this nor the lift below may end it
    // again.
    windowEvent(SDL_WINDOWEVENT_MINIMIZED);
    finger(SDL_FINGERUP, 1, 0.5, 0.5);
    finger(SDL_FINGERDOWN, 2, 0.25, 0.5);
    EXPECT_EQ(touches(), "begin 100,50 cancelled 100,50 begin 50,50");
}

TEST(Window, IsNeverLargerThanItsScreen) {
    Window window{"test", {100000, 100}};
    SDL_Rect screen;
    ASSERT_EQ(SDL_GetDisplayBounds(0, &screen), 0);
    EXPECT_EQ(window.painter().size().w, screen.w);
    EXPECT_EQ(window.painter().size().h, 100);
}

TEST(Window, WithoutAScreenItSaysSoInASentence) {
    // The variable outlasts this test, so a window opened later in the process would ask for the
    // same driver.
    SDL_setenv("SDL_VIDEODRIVER", "nonsense", 1);
    try {
        Window window{"test"};
        FAIL() << "a window without a screen";
    } catch (const std::runtime_error& problem) {
        EXPECT_TRUE(std::string(problem.what()).starts_with("Gerai needs a screen: ")) << problem.what();
    }
}
