#include "app/game_controller.h"

#include "engine/game.h"
#include "engine/scene/world.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "save/cloud_save.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "tables/stall_table.h"

void GameController::created() {
    World::the().keep(object());
    GUIManager::the();
    useSave();
    SaveData::loadCompletedEvent.add(this, &GameController::useSave);
    SaveData::troubleEvent.add(this, [](const std::string& text) {
        MessageBox::the().show(LocalizationManager::localize(text), MessageBoxButtons::Ok);
    });
    SaveData::resetEvent.add(this, [this] { start(beginAnew()); });
    Loading::beginningEvent.add(this, &GameController::refresh);
    game::backgrounded.add(this, [](bool away) {
        if (away)
            SaveData::save();
        else
            CloudSave::refresh();
    });
    game::leaving.add(this, [] { SaveData::save(); });
}

Routine GameController::boot() {
    co_await seconds(1);  // the title is seen that long
    refresh();
}

Routine GameController::beginAnew() {
    StallTable::forgetLevels();  // or today's tasks would count them
    co_await until(
        [] { return !Loading::isLoading(); });  // the cloud answers late, and the player may be on the way to a stall
    Loading::loadingGUI("BeginningScene");
}

void GameController::refresh() {
    SaveData::loadCompletedEvent.remove(this, &GameController::openMap);
    SaveData::loadCompletedEvent.add(this, &GameController::openMap);
    SaveData::load();
}

void GameController::useSave() {
    if (GameDataPlayerPrefs::hasKey("Language"))
        LocalizationManager::changeLanguage(GameDataPlayerPrefs::getString("Language", ""));
}

void GameController::openMap() { start(leaveTitle()); }

Routine GameController::leaveTitle() {
    co_await until([] {  // what went wrong was read; the box would go with the title
        auto* box = find<MessageBox>();
        return !box || box->viewState() == ViewState::Closed;
    });
    if (!Loading::isLoading()) GUIManager::the().chooseLanguageOnce();
    co_await until([] { return !GUIManager::the().panelOpened(); });
    Loading::loadingGUI("MainMenu");
}
