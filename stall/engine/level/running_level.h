#pragma once

#include "engine/core/event.h"
#include "engine/scene/object.h"
#include "stall/engine/level/goal_panel.h"
#include "tables/stall_table.h"

// Sends the guests of a level. It stands beside the RunningLevel, on the same object.
class Arrivals : public Component {
public:
    virtual void prepare() {}
    virtual Routine send() = 0;   // ends when nobody is there and nobody will come
    virtual void planMore() = 0;  // for a second chance; send() is called again then
    virtual int toCome() const = 0;
    static void describe(Type<Arrivals>&) {}
};

// How a level goes on after a second chance.
enum class SecondStart {
    afterGoal,        // the goal is shown again, then the clock starts anew
    clockDuringGoal,  // the clock starts anew at once
    withoutClock,     // guests come at once, and the clock stays where it stopped; not once time is over
    withoutLimit,     // the same, but also when time is over
};
const Names& namesOf(SecondStart);

// The level that is being played: its goals, its clock, what has been earned, and its end. It dies with its scene.
class RunningLevel : public Component {
public:
    Seconds beforeResult = 3;  // from the last guest's leaving
    SecondStart secondStart = SecondStart::afterGoal;
    Ref<GoalPanel> panelGoal;

    static RunningLevel* the() { return live.get(); }  // nullptr: no level runs
    StallTable& table() const { return StallTable::here(); }
    int index() const { return ownIndex; }  // 0 is the first; the table may have gone on to the next
    const LevelScoring& row() const { return table().levelScoreData.levelScoring.at(ownIndex); }
    int coinsFor(int star) const;  // the first is 1

    Seconds patience = 0;  // of a guest, with what the dining room adds
    Seconds timeLimit = 0;
    Seconds timeUsed() const { return clock; }
    Seconds timeLeft() const { return std::max(0.f, timeLimit - clock); }
    bool isTimeOver() const { return clock > timeLimit; }
    bool hasBegun() const { return goalWasShown; }
    bool standsStill() const;  // a tutorial stops the clock and the guests' patience

    float tips = 0;
    int served = 0, lost = 0;  // guests
    void guestLeaves(bool wasServed);

    const MenuOrder* lesson = nullptr;  // what this level's tutorial teaches, until a guest has ordered it
    bool teaches(const std::string& food) const;

    Event<> beginEvent;  // the goal has been shown
    Event<> endEvent;
    bool hasSecondChance() const;  // false: nobody would come
    void secondChance();

    void created() override { live = this; }
    void started() override;
    void update() override;
    static void describe(Type<RunningLevel>& type);

private:
    Arrivals& arrivals() const { return *object().get<Arrivals>(); }
    void setUp();
    Routine play(bool showsGoal, bool runsClock);
    void openCounter(bool on);

    int ownIndex = 0;
    Seconds clock = 0;
    bool clockRuns = false, goalWasShown = false;
    static inline Ref<RunningLevel> live;
};

// For those who exist only while a level runs, such as its guests.
inline RunningLevel& theLevel() { return *RunningLevel::the(); }
