#pragma once

using Seconds = float;

// Two clocks. The game's stops while paused (scale 0), the real one only while the player is away.
// Nobody reads the machine's clock in play: the main loop, or a test, turns these by hand.
class Time {
public:
    static double game() { return gameNow; }
    static double real() { return realNow; }
    static Seconds delta() { return gameDelta; }  // of this frame, in game time
    static Seconds realDelta() { return frameDelta; }
    static float scale() { return speed; }
    static void setScale(float scale) { speed = scale; }

    // A frame counts for longestFrame at most, so that no time runs out while a phone sleeps.
    static constexpr Seconds longestFrame = 0.1f;
    static void advance(double elapsed);
    static void reset();

private:
    static inline double gameNow = 0, realNow = 0;
    static inline Seconds gameDelta = 0, frameDelta = 0;
    static inline float speed = 1;
};
