/*
 * Takes what the map gives away, sends the bus and claims goals, all through the panels that a
 * player uses. What was taken is counted in the diary. claimAll() marks goals by their place in
 * the XML table, and missingAchievement() reads the same table in the same order, so those places
 * must stay the same during a road.
 */
#include "devtools/robot/street_gifts.h"

#include "devtools/robot/visitor.h"
#include "engine/core/log.h"
#include "engine/data/xml.h"
#include "meta/map/bus_movement.h"
#include "meta/map/gem_trip.h"
#include "save/other_data.h"

static void takePresent(Visitor& visitor, StreetDiary& diary) {
    if (!find("Presents")->child("new")->isActive()) return;
    visitor.tap("Presents");
    visitor.tap("ClaimLogin");
    visitor.tap("Close");
    ++diary.presents;
}

static void takeFreeGem(Visitor& visitor, StreetDiary& diary) {
    visitor.tap("GemFree");
    if (!Visitor::canPress("Yes")) return;  // its time hasn't come
    const int before = OtherData::gems();
    visitor.press("Yes");
    visitor.play.wait(4);
    // A report doesn't stop the session, but its count in the diary makes brokenDemands() fail the
    // road.
    if (OtherData::gems() == before) report("The video gave no free gem.");
    ++diary.freeGems;
}

// It drives up some seconds after the map has opened.
static void openBusPanel(Visitor& visitor) {
    visitor.play.wait(6);
    visitor.tap("bus");
    if (!find("GemTrip")) throw std::runtime_error("The bus doesn't answer a tap.");
}

void takeGifts(Visitor& visitor, StreetDiary& diary) {
    takePresent(visitor, diary);
    takeFreeGem(visitor, diary);
    if (!GemTrip::gemWaits()) return;
    openBusPanel(visitor);
    visitor.press("Collect");
    visitor.tap("Close");
    ++diary.busTrips;
}

void sendBus(Visitor& visitor) {
    // Asked before the panel is opened, because openBusPanel() waits for the bus and throws if a
    // tap on it opens nothing.
    if (GemTrip::secondsLeft() > 0 || OtherData::totalMoney() < find<BusMovement>()->panel->tripCost) return;
    openBusPanel(visitor);
    visitor.press("Go");
    visitor.tap("Close");
}

static std::vector<Goal> goalsIn(const std::string& file) {
    GoalList list;
    readXml(file, list);
    return list.goal;
}

// The list puts what can be claimed on top each time that it is opened, so the robot never scrolls.
static void claimAll(Visitor& visitor, const std::string& button, const std::vector<Goal>& goals, GoalNotes& notes) {
    notes.all = static_cast<int>(goals.size());
    // One goal is claimed per opening, and one opening more must find nothing left. Three goals
    // allow four openings; if the fourth still finds something to claim, the loop runs out and the
    // robot gives up.
    for (std::size_t opened = 0; opened <= goals.size(); ++opened) {
        visitor.tap(button);
        Ref<Object> claim = find("Claim");
        if (claim) {
            // The button's parent bears the goal's achieveName, which leads to its place in the
            // table.
            auto goal = std::ranges::find(goals, claim->parent()->name(), &Goal::achieveName);
            visitor.press("Claim");
            // A goal is marked once its button has gone inactive after the press. The |= keeps a
            // mark from an earlier session.
            notes.wasClaimed.at(goal - goals.begin()) |= !claim->isActive();
        }
        visitor.tap("Close");
        if (!claim) return;
    }
    throw std::runtime_error("A goal behind " + button + " can't be claimed.");
}

void claimGoals(Visitor& visitor, StreetDiary& diary) {
    claimAll(visitor, "TasksButton", goalsIn("player/tasks.xml"), diary.tasks);
    claimAll(visitor, "AchievementsButton", goalsIn("player/achievements.xml"), diary.achievements);
}

std::optional<AchievementType> missingAchievement(const StreetDiary& diary) {
    auto goals = goalsIn("player/achievements.xml");
    // In the order of the table, so the robot works on one achievement until it is claimed. Empty
    // means that none is missing.
    for (std::size_t i = 0; i < goals.size(); ++i)
        if (!diary.achievements.wasClaimed.at(i)) return goals[i].type;
    return {};
}
