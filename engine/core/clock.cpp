/*
 * Turns both clocks by one frame: after 0.5 seconds at scale 0.5, the real one gains 0.1 and the
 * game's 0.05.
 */
#include "engine/core/clock.h"

#include <algorithm>

void Time::advance(double elapsed) {
    frameDelta = static_cast<Seconds>(std::clamp<double>(elapsed, 0, longestFrame));
    gameDelta = frameDelta * speed;
    realNow += frameDelta;
    gameNow += gameDelta;
}

void Time::reset() {
    gameNow = realNow = 0;
    gameDelta = frameDelta = 0;
    speed = 1;
}
