#include "meta/tutorials/tutorial_core.h"

#include "hud/gui_manager.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

static void goOn(const std::string& name) {
    if (!TutorialCore::tutorial) return;
    TutorialCore::canTouch = false;
    if (auto& panel = GUIManager::the().tutorialPanel) panel->setActive(true);
    TutorialCore::goesOnEvent(name);
}

bool TutorialCore::advance(const std::string& key, int from, int to, const std::string& name) {
    if (GameDataPlayerPrefs::getInt(key, 0) != from) return false;
    GameDataPlayerPrefs::setInt(key, to);
    goOn(name);
    return true;
}

void TutorialCore::begin(const std::string& key, const std::string& name) {
    GameDataPlayerPrefs::setInt(key, 1);
    goOn(name);
}

void TutorialCore::resetTutorial() {
    std::string& interrupted = SaveData::gameData().curTutorial;
    auto* known = Tutorial::find(interrupted);
    if (!known || known->key.empty()) return;
    GameDataPlayerPrefs::deleteKey(known->key);
    interrupted.clear();
}

bool TutorialCore::start(const std::string& key, const std::string& name) {
    if (GameDataPlayerPrefs::hasKey(key) || goesOnEvent.count() == 0) return false;
    tutorial = true;
    begin(key, name);
    return true;
}
