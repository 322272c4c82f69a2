/*
 * Finds a stall's records by name or level, scanning the lists from the front. The functions that
 * pass a seed to findOrAdd() may add to the save; the const ones only look.
 */
#include "save/stall_records.h"

#include "save/find_or_add.h"

UpgradeItemRecord& StallRecord::getUpgradeItemRecord(const std::string& name, int level, bool unlock,
                                                     float searchingTime) {
    auto& record = findOrAdd(upgradeItemRecords, &UpgradeItemRecord::name, {name, level, searchingTime, false, unlock});
    // Applies to a record already there too: with highestItemLevel 3, a level of 5 comes down to 3
    // in the record itself.
    record.level = std::min(record.level, highestItemLevel);
    return record;
}

PriceDataRecord& StallRecord::getPriceDataRecord(const std::string& name, float price) {
    return findOrAdd(priceDataRecord, &PriceDataRecord::name, {name, price});
}

CookingTimeRecord& StallRecord::getCookingTimeRecord(const std::string& name, float maxTime) {
    return findOrAdd(cookingTimeRecord, &CookingTimeRecord::name, {name, maxTime});
}

LevelScoreRecord& StallRecord::getLevelScoreRecord(int level, int playerHighScore, int unlock) {
    return findOrAdd(levelScoreRecord, &LevelScoreRecord::level, {level, playerHighScore, unlock});
}

int StallRecord::getCompletedLevelsCount() const {
    return std::ranges::count_if(levelScoreRecord, [](auto& record) { return record.playerHighScore > 0; });
}

// 0 stands both for no record and for one set to 0; checkUpgradeTimeRecord() tells them apart.
double StallRecord::getUpgradeTimeRecords(const std::string& name) const {
    auto found = std::ranges::find(upgradeTimeRecords, name, &UpgradeTimeRecord::name);
    return found == upgradeTimeRecords.end() ? 0 : found->startTimestamp;
}

void StallRecord::setUpgradeTimeRecords(const std::string& name, double start) {
    findOrAdd(upgradeTimeRecords, &UpgradeTimeRecord::name, {name}).startTimestamp = start;
}

// Erasing from a deque can invalidate references to its other elements, so keep none to
// upgradeTimeRecords across this call. A name that is not there changes nothing.
void StallRecord::deleteUpgradeTimeRecords(const std::string& name) {
    auto found = std::ranges::find(upgradeTimeRecords, name, &UpgradeTimeRecord::name);
    if (found != upgradeTimeRecords.end()) upgradeTimeRecords.erase(found);
}

bool StallRecord::checkUpgradeTimeRecord(const std::string& name) const {
    return std::ranges::find(upgradeTimeRecords, name, &UpgradeTimeRecord::name) != upgradeTimeRecords.end();
}
