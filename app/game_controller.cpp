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
    SaveData::troubleEvent.add(this, &GameController::tell);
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
    StallTable::forgetLevels();  // a new player begins with each stall's first one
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

void GameController::tell(const std::string& trouble) {
    useSave();  // the cloud may just have brought the player's language back
    if (std::ranges::count(untold, trouble)) return;
    untold.push_back(trouble);
    if (untold.size() == 1) start(tellUntold());
}

static bool boxIsFree() {
    auto* box = find<MessageBox>();
    return !Loading::isLoading() && (!box || box->viewState() == ViewState::Closed);
}

// The loading screen hides a box, a new scene takes it away, and another question may take its place. What wasn't
// closed by the player is told again.
Routine GameController::tellUntold() {
    while (!untold.empty()) {
        if (!boxIsFree()) co_await until(boxIsFree);
        const std::string sentence = LocalizationManager::localize(untold.front());
        Ref<MessageBox> box = &MessageBox::the();
        box->show(sentence, MessageBoxButtons::Ok);
        co_await box->waitForClosed();
        if (box && box->textMessage->words == sentence) untold.pop_front();
    }
}

void GameController::openMap() { start(leaveTitle()); }

Routine GameController::leaveTitle() {
    co_await until([this] { return untold.empty() || Loading::isLoading(); });
    if (!Loading::isLoading()) GUIManager::the().chooseLanguageOnce();
    co_await until([] { return !GUIManager::the().panelOpened(); });
    Loading::loadingGUI("MainMenu");
}
