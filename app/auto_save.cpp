/*
 * Events raise flags, and lateUpdate weighs them each frame against a snapshot of what the player
 * owned at the last save.
 */
#include "app/auto_save.h"

#include "engine/scene/world.h"
#include "save/progress.h"
#include "save/save_data.h"
#include "tables/stalls.h"

AutoSave::Belongings AutoSave::Belongings::now() {
    const GameData& data = SaveData::gameData();
    Belongings all{data.totalMoney, data.gems};
    for (auto& powerUp : data.powerUpNewData.records) all.powerUps += powerUp.amount;
    return all;
}

void AutoSave::created() {
    SaveData::loadCompletedEvent.add(this, [this] { isLoaded = true; });
    progress::levelEnded.add(this, [this](const LevelEnd&) { levelEnded = true; });
}

void AutoSave::lateUpdate() {
    if (!isLoaded) return;
    const Belongings belongings = Belongings::now();
    const bool isTimeToLook = Time::real() >= nextLook && (!isPlayScene(World::the().scene()) || SaveData::hasFailed());
    if (!isTimeToLook && !levelEnded && belongings == saved) return;
    // On false nothing below runs, so the same reasons to save still hold in the next frame, and a
    // level's end isn't forgotten.
    if (!SaveData::saveChangesInBackground()) return;
    saved = belongings;
    levelEnded = false;
    nextLook = Time::real() + 1;
}
