#pragma once

#include "engine/core/event.h"

#include <string>
#include <vector>

// The tutorial that is running, if any. While one is, guests wait for ever and order what it teaches.
struct TutorialCore {
    static inline bool tutorial = false;
    static inline bool canTouch = true;  // the kitchen listens to the finger

    // The player has done what the running tutorial of that name ("dragging") waited for: its script goes on.
    static inline Event<const std::string&> goesOnEvent;

    // How far the player has come lies under a key in the save. It moves on even if the tutorial isn't running, since
    // it may have been left half-way; but then nobody would give the touches back, so its script isn't called. False:
    // the player is elsewhere in it.
    static bool advance(const std::string& key, int from, int to, const std::string& name);
    static void begin(const std::string& key, const std::string& name);

    // Names and tags of what alone the player may touch now; none: everything.
    static inline std::vector<std::string> touchable;
    // Where food has to cook first, the hand that shows what comes next waits until a utensil says that it is done.
    static inline bool handWaits = false;
    static inline Event<> foodDoneEvent;

    // A tutorial that was interrupted by leaving its scene starts over; asked at the start of each level.
    static void resetTutorial();

    // A menu's own tutorial begins, unless it did before. False too when nobody leads tutorials here.
    static bool start(const std::string& key, const std::string& name);
    static inline Event<> endEvent;  // whatever line it is at
};
