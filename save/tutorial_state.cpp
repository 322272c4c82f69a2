#include "save/tutorial_state.h"

#include "save/game_data_player_prefs.h"

bool TutorialState::done() {
    copy = lastStep ? GameDataPlayerPrefs::getInt(key, 0) == lastStep : GameDataPlayerPrefs::hasKey(key);
    if (!copy) GameDataPlayerPrefs::deleteKey(key);
    return copy;
}

void TutorialState::setDone(bool done) {
    copy = done;
    if (done)
        GameDataPlayerPrefs::setInt(key, lastStep);
    else
        GameDataPlayerPrefs::deleteKey(key);
}
