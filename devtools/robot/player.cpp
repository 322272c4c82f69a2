/*
 * Turns acts into touches, picks the player for a stall and decides who chooses the next act: a
 * running tutorial goes before the player's own thinking.
 */
#include "devtools/robot/player.h"

#include "devtools/play.h"
#include "devtools/robot/cook.h"
#include "devtools/robot/shop_assistant.h"
#include "engine/scene/world.h"
#include "meta/tutorials/tutorial_core.h"

void perform(Play& play, const Act& act) {
    // Without a move in between, hold and release make a tap.
    play.hold(act.thing);
    if (!act.onto.empty() && find(act.onto)) play.moveTo(act.onto);  // a guest may have left just now
    play.release();
}

// A stall that is no counter has its line here.
std::unique_ptr<Player> playerOf(const Stall& stall) {
    if (&stall == &stallOf(ShopName::Boutique)) return std::make_unique<ShopAssistant>();
    return std::make_unique<Cook>();
}

std::optional<Act> tutorialAct() {
    if (find("Next")) return Act{"Next", ""};
    Object* thing = TutorialCore::thingToTouch();
    auto* awaited = thing ? thing->get<Awaited>() : nullptr;
    // None while the thing isn't ready yet, so the caller waits instead of touching it too early.
    if (!thing || (awaited && !awaited->isReady())) return {};
    Object* target = TutorialCore::targetToDropOn();
    return Act{thing->name(), target ? target->name() : ""};
}

std::optional<Act> Player::next(Seconds pace) { return TutorialCore::tutorial ? tutorialAct() : think(pace); }
