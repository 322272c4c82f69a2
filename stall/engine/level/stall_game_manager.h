#pragma once

#include "engine/core/event.h"
#include "foundation/singleton.h"

enum class GameState { Preparing, Ready, Started, Completed, GameOver };

// Says how far the game in a scene is, for those who have to wait for it.
class StallGameManager : public Singleton<StallGameManager> {
public:
    // The level begins by these states, not with the scene. It then doesn't end by itself, and its coins don't count.
    bool startFromStallScene = false;

    static bool leadsTheScene() { return the() && the()->startFromStallScene; }

    Event<GameState> gameStateChangedEvent;  // only when it is another one
    GameState gameState() const { return state; }
    void setGameState(GameState now);

    void created() override;
    void enabled() override;
    void started() override;
    void destroyed() override;
    static void describe(Type<StallGameManager>& type);

private:
    Routine waitForReady(Seconds time);
    void restart() { setGameState(GameState::Preparing); }

    GameState state = GameState::Preparing;
};
