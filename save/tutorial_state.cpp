/*
 * Keeps a tutorial's answer in two places: the preferences key decides in done, and setDone and
 * settle bring the member copy into line with it.
 */
#include "save/tutorial_state.h"

#include "save/game_data_player_prefs.h"

bool TutorialState::done() const {
    return lastStep ? GameDataPlayerPrefs::getInt(key, 0) == lastStep : GameDataPlayerPrefs::hasKey(key);
}

void TutorialState::settle() {
    copy = done();
    if (!copy) GameDataPlayerPrefs::deleteKey(key);
}

void TutorialState::setDone(bool done) {
    copy = done;
    if (done)
        GameDataPlayerPrefs::setInt(key, lastStep);
    else
        GameDataPlayerPrefs::deleteKey(key);
}
