#include "hud/experience_bar.h"

#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/counting_text.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"

void XPStatController::enabled() {
    GUIManager::updatingPlayerExpEvent.add(this, &XPStatController::updatePlayerExpLevel);
}
void XPStatController::disabled() {
    GUIManager::updatingPlayerExpEvent.remove(this, &XPStatController::updatePlayerExpLevel);
}

void XPStatController::updatePlayerExpLevel(int exp) {
    auto& data = SaveData::gameData();
    auto isTop = [&] { return data.playerLevel >= OtherData::totalPlayerLevel(); };
    int before = data.playerExp, levelBefore = data.playerLevel;
    if (!isTop()) data.playerExp += exp;
    // The player rises only with more experience than the level asks for.
    while (!isTop() && data.playerExp > OtherData::maxPlayerExp()) {
        data.playerExp -= OtherData::maxPlayerExp();
        ++data.playerLevel;
        before = 0;
        if (expStatFill) expStatFill->amount = 0;
    }
    if (playerLevelText) {
        playerLevelText->words = std::to_string(data.playerLevel);
        if (data.playerLevel > levelBefore) moves::tap(playerLevelText->object());
    }
    if (data.playerLevel > levelBefore) SoundHandler::playSound("level-up");
    if (currentXPText) countText(*currentXPText, before, data.playerExp);
    if (!expStatFill) return;
    motion::kill(*expStatFill, &expStatFill->amount);
    float part = isTop() ? 1 : static_cast<float>(data.playerExp) / OtherData::maxPlayerExp();
    motion::to(*expStatFill, expStatFill->amount, part, 1);
}

void XPStatController::describe(Type<XPStatController>& type) {
    type.field("currentXPText", &XPStatController::currentXPText, "experience gathered at this level")
        .field("playerLevelText", &XPStatController::playerLevelText)
        .field("expStatFill", &XPStatController::expStatFill, "full when the level is done");
}
