#pragma once

#include "tables/stalls.h"

#include <functional>

class Play;

// What the parts of ./run bench share.
namespace bench {

double wallSeconds();       // the same clock in all processes
double processorSeconds();  // of all threads of this process

// One line: our figure, what it is measured against, and last their ratio.
void print(const std::string& name, double ours, const char* unit, const char* other, double theirs);

// The save of a player who has opened every stall, bought all that its shop sells, and needs no lesson.
void ownEverything();
// An unhurried cook plays the open level to its end, so that seats and pots are full. `look` is called twice a second.
void playLevel(Play& play, const std::function<void()>& look);
inline constexpr int lastLevel = 30;

// Whole frames in memory, against SDL alone. False: the two sides did not draw the same picture.
bool compareFrames();
// The game in its window, as players start it. `began`: when this process was started, in wall seconds.
int watchWindow(double began);

}  // namespace bench
