#pragma once

#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "foundation/date_time.h"

// Thrown when a robot has had enough of a lesson: its player has closed the game.
struct GameClosed {};

// What every robot does between two levels: it finds its way through the menus by touching what a person would touch.
class Visitor {
public:
    // `pace` is the time from one act to the next in a level; 0: it does only what the level can't end without.
    Visitor(Play& play, Seconds pace) : play(play), pace(pace) {}

    // From now on the device's clock goes with the game, for the dining room is built in its time.
    void setClock(DateTime now);

    static bool canPress(const std::string& name);
    void press(const std::string& name);  // and waits a second
    void tap(const std::string& name);    // once nothing is in the way, and if it is there then
    // Follows the lessons of the menus, turns the wheel, closes the news, and wants no videos.
    void answer();

    // Both throw if the game doesn't get there.
    void goTo(const std::string& scene, const std::string& button);
    static void awaitScene(Play& play, const std::string& scene);

    void playLevel(const Stall& stall, int number);  // from the stall's list to the level's result
    void cook();                                     // until the running level shows its result

    Play& play;
    int wheelTurns = 0;
    float impatience = 0;  // from 0 to 1: how likely it is to close the game instead of a lesson's next step

private:
    void act(const Act& act, Seconds time);
    void turnWheel();
    bool clearOneThing();

    Seconds pace;
    std::optional<DateTime> clockAtZero;  // of the game's real time; none: the device's clock is left alone
};
