#pragma once

#include "engine/core/event.h"
#include "engine/platform/window.h"

// The one finger, as play code sees it. It does one thing a frame: a quick tap begins in one and ends in the next,
// so that what a touch has caused can be seen to by everybody before the next one.
namespace finger {
enum class Phase { away, began, moved, held, ended, cancelled };

Phase phase();
bool isDown();
Vec2 screen();  // device pixels; where it was last, when away
Vec2 world();
bool pressed(Key key);       // in this frame
const std::string& typed();  // letters, in this frame
float wheel();               // notches of the mouse wheel in this frame; up is positive

// For gestures: every finger on the screen in this frame, the one finger first.
struct Tip {
    int id;  // 0: the one finger
    Phase phase;
    Vec2 screen, moved;  // device pixels; moved since the last frame
};
std::vector<Tip> all();

// Raised in every frame in which it isn't away: after the widgets, before all routines and updates.
// Widgets don't keep a touch from it; ask ui::raycast(finger::screen()) where that matters.
extern Event<> touched;

// The main loop passes on what the window says; tests use their own finger.
void feed(const WindowEvent& event);
void begin(Vec2 screen);
void move(Vec2 screen);
void end(Vec2 screen);
void cancel();
void press(Key key);

void step();   // first of all in a frame
void reset();  // nothing touched, nothing waiting
}  // namespace finger
