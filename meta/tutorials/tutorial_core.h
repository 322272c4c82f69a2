#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"

struct Tutorial;
struct TutorialLine;

// Something that a tutorial may have to wait for: food that cooks, a drink that is poured.
class Awaited : public Component {
public:
    virtual bool isReady() const { return true; }
    static void describe(Type<Awaited>&) {}
};

// The tutorial that is running, if any. While one is, guests wait for ever and nothing burns.
// Play code only tells what the player did; the tutorial knows whether it waited for that.
struct TutorialCore {
    static inline bool tutorial = false;               // runs, or will in this level
    static inline bool canTouch = true;                // the counter listens to the finger
    static inline bool handWaits = true;               // until the thing that it shows is ready
    static inline const TutorialLine* turn = nullptr;  // what the player is to do now
    static inline std::vector<std::string> meanwhile;  // what may be touched besides, and counts for nothing

    // A level will have a tutorial: until that begins, nothing can be touched.
    static void arm();
    static void begin(const std::string& name);
    // A menu's own tutorial begins, until its key says that the player has heard it. False too when nobody leads
    // tutorials here.
    static bool start(const std::string& key, const std::string& name);
    // A tutorial that was interrupted by leaving its scene starts over; asked at the start of each level.
    static void resetTutorial();

    static bool allowsTouch(const Object& thing);
    static bool allowsDrop(const Object& target);
    static void tapped(const Object& thing);  // and the tap did something
    static void dropped();                    // and the thing was taken

    static Object* thingCalled(const std::string& nameOrTag);  // nullptr: it isn't there now
    // Where the hand points in this turn. nullptr: nowhere.
    static Object* thingToTouch();
    static Object* targetToDropOn();

    // For whoever leads.
    static inline Event<const std::string&> beginEvent;
    static inline Event<> turnDoneEvent;
    static inline Event<> endEvent;  // whatever line it is at

    // The player has heard that one to its end.
    static inline Event<const std::string&> heardEvent;
};
