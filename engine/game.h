#pragma once

#include "engine/core/event.h"

class Speaker;
class Stage;
class Window;

// What runs is the same for players, tests, pictures and robots; only the clock and the stage differ.
namespace game {
// One step of everything:
// touch, routines, update, late update, tweens and clips, drawing, destroying what was let go.
// Tells whether there is a new picture.
bool frame(double elapsed, Stage* stage = nullptr);

// In a window, until the player leaves.
void play(Window& window);
void leave();

// The game goes to the background (true) and comes back (false), or ends.
extern Event<bool> backgrounded;
extern Event<> leaving;

Stage* stage();      // nullptr: the game runs without a picture
Speaker* speaker();  // nullptr: the game runs without sound
void setSpeaker(Speaker* speaker);
}  // namespace game
