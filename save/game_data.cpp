/*
 * Finds the player's records by name, ID or transaction, adds the missing ones, and counts play
 * time before a save. The lookups return references into deques, which stay valid when more
 * records are added at the end, so a caller can change a record in place.
 */
#include "save/game_data.h"

#include "engine/core/clock.h"
#include "save/find_or_add.h"

PowerUpRecordData& NewData_PowerUps::getRecordData(const std::string& ID, const std::string& name, PowerUpType type,
                                                   bool infinite, float duration) {
    auto& record = findOrAdd(records, &PowerUpRecordData::ID, {ID});
    // The right side is built before it is assigned, so record.amount still reads the old stock: 3
    // in stock stay 3 when name or duration change.
    record = {ID, name, type, infinite, duration, record.amount};
    return record;
}

PowerUpRecords& GameData_PowerUps::getBoosterRecord(const std::string& name, int level, int storedAmount, bool unlock) {
    return findOrAdd(powerUpsAmount, &PowerUpRecords::name, {name, level, storedAmount, unlock});
}

AchievementRecord& GameData::getAchievementRecord(const std::string& achieveName) {
    return findOrAdd(achievementRecord, &AchievementRecord::achieveName, {{achieveName}});
}
TaskRecord& GameData::getTaskRecord(const std::string& achieveName) {
    return findOrAdd(taskRecord, &TaskRecord::achieveName, {{achieveName}});
}
DailyLoginRecord& GameData::getDailyLoginRecord(const std::string& achieveName) {
    return findOrAdd(dailyLoginRecord, &DailyLoginRecord::achieveName, {{achieveName}});
}

void GameData::recordTransaction(const std::string& productId, const std::string& transactionId) {
    if (productId.empty() || transactionId.empty()) return;
    // A transaction that is already recorded is found by its ID and left as it is, so repeating
    // the call adds nothing.
    findOrAdd(transactionRecords, &PurchaseTransactionRecord::transactionId, {{}, productId, transactionId});
}

bool GameData::isTransactionRecordExist(const std::string& transactionId) const {
    return std::ranges::find(transactionRecords, transactionId, &PurchaseTransactionRecord::transactionId) !=
           transactionRecords.end();
}

void GameData::onPreSave() {
    auto now = static_cast<float>(Time::real());
    // Last saved at 100 s and now at 160 s, this adds 60 s. A clock that reads less than before
    // adds nothing.
    totalPlayTime += std::max(now - lastSavedTime, 0.0f);
    lastSavedTime = now;
}
