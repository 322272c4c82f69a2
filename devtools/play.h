#pragma once

#include "engine/platform/services/services.h"
#include "engine/scene/world.h"

#include <functional>

class Stage;

// Of the stall whose scene is played, 1 is the first. The player has won all levels before it, and knows its tutorials.
struct Level {
    int number = 0;  // 0: the one chosen last
};

// Plays the game as a person does: touches things that have a name, waits, and looks. Only the clock is turned by hand.
//
//     Play play{"CookingScene", Level{15}};
//     play.drag("Ayam", "DeepFriedWok").wait(7);
//
// What lies off the screen on the map is first pulled into sight.
// Something that can't be touched is reported, and a test that tried to has failed.
class Play {
public:
    explicit Play(const std::string& scene, Level level = {});

    Play& wait(Seconds time);
    Play& waitUntil(const std::function<bool()>& over, Seconds atMost = 60);
    Play& tap(const std::string& name);
    Play& drag(const std::string& name, const std::string& to);
    Play& swipe(const std::string& name, Vec2 way);  // to scroll a list; pixels of the reference screen, y up
    Play& hold(const std::string& name);             // and release() it later
    Play& moveTo(const std::string& name);
    Play& release();
    Play& back();  // the back key

    static std::string words(
        const std::string& path);  // on a thing or a part of it: "value/now"; empty: it isn't there

    static inline bool missed = false;  // something that was not there
    Stage* stage = nullptr;             // to film it
    LocalServices phone;                // says how ads, purchases and the cloud turn out

private:
    Vec2 placeOf(const std::string& name) const;  // on the screen
    Play& moveTo(Vec2 screen);
    void panTo(const std::string& name);
    void frames(int count);
    static constexpr Seconds step = 1 / 30.f;
};
