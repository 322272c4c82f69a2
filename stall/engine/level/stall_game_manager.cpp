/*
 * Keeps the state of the game and tells listeners about each change. On starting it announces
 * Ready, and two seconds later Started.
 */
#include "stall/engine/level/stall_game_manager.h"

#include "hud/gui_manager.h"

void StallGameManager::setGameState(GameState now) {
    // The new state is stored before the event goes out, so a listener that asks gameState()
    // already gets it. Setting the same state again tells nobody.
    if (std::exchange(state, now) != now) gameStateChangedEvent(now);
}

void StallGameManager::created() { GUIManager::restartingEvent.add(this, &StallGameManager::restart); }

void StallGameManager::enabled() { setGameState(GameState::Preparing); }

void StallGameManager::started() {
    setGameState(GameState::Ready);
    start(waitForReady(2));
}

Routine StallGameManager::waitForReady(Seconds time) {
    co_await seconds(time);
    setGameState(GameState::Started);
}

void StallGameManager::destroyed() { setGameState(GameState::Preparing); }

void StallGameManager::describe(Type<StallGameManager>& type) {
    type.field("startFromStallScene", &StallGameManager::startFromStallScene,
               "the level begins by its states, not with the scene");
}
