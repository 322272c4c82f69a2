/*
 * Holds the gate between play code and the running tutorial. Play code asks whether a touch or
 * drop is allowed and tells what was done; the answers depend on the current turn, and a finished
 * turn is passed on as an event. Whoever leads the tutorial listens to these events and sets the
 * shared state. Names in a turn are matched against an object's name, its tag or, if the turn asks
 * for it, its place.
 */
#include "meta/tutorials/tutorial_core.h"

#include "engine/scene/world.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

static bool isCalled(const Object& thing, const std::string& name) {
    // Otherwise an unset name would match every object without a tag.
    if (name.empty()) return false;
    if (thing.name() == name || thing.tag == name) return true;
    const Object* meant = TutorialCore::turn && TutorialCore::turn->byPlace ? TutorialCore::thingCalled(name) : nullptr;
    if (!meant) return false;
    Vec2 apart = meant->worldPosition() - thing.worldPosition();
    // Two objects at the same spot count as one; the tolerance absorbs rounding in the world
    // positions.
    return std::hypot(apart.x, apart.y) < 1e-5f;
}

static bool isAmong(const Object& thing, const std::vector<std::string>& names) {
    return std::ranges::any_of(names, [&](auto& name) { return isCalled(thing, name); });
}

void TutorialCore::arm() {
    tutorial = true;
    canTouch = false;
    if (auto& menu = GUIManager::the().menuBtn) menu->interactable = false;
}

void TutorialCore::begin(const std::string& name) {
    // Set before the event: a listener that can't find the tutorial finishes at once and clears
    // the flag, which must not be set again afterwards.
    tutorial = true;
    beginEvent(name);
}

bool TutorialCore::start(const std::string& key, const std::string& name) {
    // With no listener nobody would ever end the tutorial, and the flag would go on blocking
    // touches.
    if (GameDataPlayerPrefs::hasKey(key) || beginEvent.count() == 0) return false;
    begin(name);
    return true;
}

void TutorialCore::resetTutorial() {
    // A reference into the game data, so clearing it below changes the data itself.
    std::string& interrupted = SaveData::gameData().curTutorial;
    auto* known = Tutorial::find(interrupted);
    // Unknown names, a menu's own tutorials and those that don't start over are left alone, and
    // their name stays recorded.
    if (!known || !known->menu.empty() || !known->rules.startsOver) return;
    known->setDone(false);
    interrupted.clear();
}

Object* TutorialCore::thingCalled(const std::string& name) {
    if (name.empty()) return nullptr;
    // An object's name wins over a tag of the same spelling.
    Object* named = find(name);
    return named ? named : World::the().findTagged(name);
}

Object* TutorialCore::targetToDropOn() { return turn ? thingCalled(turn->to) : nullptr; }

Object* TutorialCore::thingToTouch() {
    if (!turn) return nullptr;
    // While the target isn't there yet, the hand shows what has to be touched first. Once it is,
    // the first thing in the turn's list that exists is shown.
    if (!turn->first.empty() && !targetToDropOn()) return thingCalled(turn->first);
    for (auto& name : turn->touch)
        if (Object* thing = thingCalled(name)) return thing;
    return nullptr;
}

bool TutorialCore::allowsTouch(const Object& thing) {
    if (!tutorial) return true;
    // Comes before the "meanwhile" list, so a closed counter refuses even those things.
    if (!canTouch) return false;
    if (isAmong(thing, meanwhile)) return true;
    if (!turn) return false;
    return isAmong(thing, turn->touch) || (isCalled(thing, turn->first) && !targetToDropOn());
}

// An empty target matches nothing, so a turn without one refuses all drops.
bool TutorialCore::allowsDrop(const Object& target) { return !tutorial || (turn && isCalled(target, turn->to)); }

void TutorialCore::tapped(const Object& thing) {
    // A turn with a target ends by a drop, so picking up its thing doesn't count. Touches of
    // "first" or "meanwhile" things end no turn unless they are also in its touch list.
    if (turn && turn->to.empty() && isAmong(thing, turn->touch)) turnDoneEvent();
}

void TutorialCore::dropped() {
    // The target isn't checked again here; callers must have asked allowsDrop. The event may
    // change the turn before it returns.
    if (turn) turnDoneEvent();
}
