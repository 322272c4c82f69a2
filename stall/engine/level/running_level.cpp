/*
 * Takes a level from its set-up to its result. started runs setUp and play at once, or leaves them
 * to the states Ready and Started where StallGameManager leads the scene. play shows the goal,
 * starts the clock and then waits for the Arrivals on the same object to finish sending; meanwhile
 * update moves the clock. secondChance changes the clock or the limit and runs play once more, so
 * beginEvent can come more than once in a level.
 */
#include "stall/engine/level/running_level.h"

#include "engine/scene/world.h"
#include "hud/gui_manager.h"
#include "meta/boosts/power_up_manager.h"
#include "meta/tutorials/tutorials.h"
#include "save/other_data.h"
#include "save/progress.h"
#include "stall/engine/counter/cooker.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/touch.h"
#include "stall/engine/level/set_up.h"
#include "stall/engine/level/stall_game_manager.h"

void RunningLevel::started() {
    if (!StallGameManager::leadsTheScene()) {
        setUp();
        start(play(true, true));
        return;
    }
    StallGameManager::the()->gameStateChangedEvent.add(this, [this](GameState state) {
        if (state == GameState::Ready) setUp();
        if (state == GameState::Started) start(play(true, true));
    });
}

void RunningLevel::setUp() {
    // This has to be first, since row() looks up the level by ownIndex.
    ownIndex = table().level();
    patience = row().customerWaitTime + table().morePatience();
    timeLimit = row().timeLevel;
    GUIManager::the().updatePlayerCurrentMoney(0, true);
    if (!StallGameManager::leadsTheScene()) {
        unlockItems(table());
        lesson = armTutorial(table());
        hideWhatIsLocked(table());
    }
    showUpgrades(table());
    // The guests come last, when patience, time limit and lesson are already set.
    arrivals().prepare();
}

Routine RunningLevel::play(bool showsGoal, bool runsClock) {
    if (showsGoal) {
        goalWasShown = false;  // a second chance shows it again
        co_await seconds(1);
        co_await seconds(panelGoal->show(ownIndex + 1, row().scoreStar1));
    }
    goalWasShown = true;
    // Until here the clock stands, unless secondChance has let it run during the goal.
    clockRuns = runsClock;
    if (table().shops.boosts) PowerUpManager::the().powerUpActivateButtonInteractable(true);
    beginEvent();
    // Only a tutorial that begins with the goal is started here; one with another beginning is
    // left alone.
    if (auto* tutorial = lesson ? Tutorial::find(lesson->lesson) : nullptr;
        tutorial && tutorial->rules.begins == Beginning::goal)
        TutorialCore::begin(tutorial->name);

    co_await arrivals().send();
    // A scene led by states stops here: the clock and the counter stay as they are, and endEvent
    // isn't sent.
    if (StallGameManager::leadsTheScene()) co_return;
    clockRuns = false;
    PowerUpManager::the().powerUpActivateButtonInteractable(false);
    co_await seconds(beforeResult);
    if (TutorialCore::tutorial) TutorialCore::endEvent();  // its guests are gone
    openCounter(false);
    endEvent();
}

// Nothing may burn where nobody can take it off the fire: a second chance goes on with it.
void RunningLevel::openCounter(bool on) {
    for (auto* touch : World::the().all<StallTouch>()) touch->setEnabled(on);
    for (auto* cooker : World::the().all<Cooker>()) cooker->setEnabled(on);
    for (auto* tray : World::the().all<DessertTray>()) tray->closePanel();
}

// Only withoutClock can refuse: its clock stays past the limit.
bool RunningLevel::hasSecondChance() const { return secondStart != SecondStart::withoutClock || !isTimeOver(); }

void RunningLevel::secondChance() {
    bool isTimed = secondStart == SecondStart::afterGoal || secondStart == SecondStart::clockDuringGoal;
    if (isTimed) clock = 0;
    // Raising the limit to the clock ends the overtime: with a limit of 60 and a clock at 60.02
    // both become 60.02, and isTimeOver asks for more than the limit.
    if (secondStart == SecondStart::withoutLimit) timeLimit = std::max(timeLimit, clock);
    clockRuns = secondStart == SecondStart::clockDuringGoal;
    // The new guests must be planned before play calls send again.
    arrivals().planMore();
    openCounter(true);
    start(play(isTimed, isTimed));
}

bool RunningLevel::standsStill() const { return TutorialCore::tutorial && !StallGameManager::leadsTheScene(); }

void RunningLevel::update() {
    // The last step may carry the clock a little past the limit, which is what makes isTimeOver
    // true; timeLeft cuts the rest off at 0.
    if (clockRuns && !isTimeOver() && !standsStill()) clock += Time::delta();
    GUIManager::the().showLevel(timeLeft(), arrivals().toCome());
}

void RunningLevel::guestLeaves(bool wasServed) {
    ++(wasServed ? served : lost);
    if (wasServed) ++table().save().customerserve;
    if (!StallGameManager::leadsTheScene()) progress::customerLeft();
}

int RunningLevel::coinsFor(int star) const {
    // Stars go from 1 to 3; at() throws for any other number.
    return std::array{row().scoreStar1, row().scoreStar2, row().scoreStar3}.at(star - 1);
}

bool RunningLevel::teaches(const std::string& food) const {
    return lesson && has(table().foodsOf(lesson->dish, lesson->sides).value_or(Foods{}), food);
}

// The parameter only picks the overload. The numbers must match the order of SecondStart.
const Names& namesOf(SecondStart) {
    static const Names names{{"afterGoal", 0}, {"clockDuringGoal", 1}, {"withoutClock", 2}, {"withoutLimit", 3}};
    return names;
}

void RunningLevel::describe(Type<RunningLevel>& type) {
    type.startOrder(-10)  // all else in the scene reads what it sets up
        .field("beforeResult", &RunningLevel::beforeResult)
        .field("secondStart", &RunningLevel::secondStart)
        .field("panelGoal", &RunningLevel::panelGoal);
}
