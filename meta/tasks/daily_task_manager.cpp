/*
 * Draws up to five goals from the table for each new day and measures them by counters that start
 * again with the draw. The draw is kept as a string of table places in the player's preferences,
 * and goals() reads it back each time, so it survives a restart. Records and two of the counters
 * lie in the save, the best kitchen level in the preferences.
 */
#include "meta/tasks/daily_task_manager.h"

#include "engine/core/random.h"
#include "meta/services/daily/daily_refresh.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

static constexpr std::size_t tasksPerDay = 5;
static constexpr auto drawnKey = "taskIndex";                // their places in the table: "3 0 11 7 5"
static constexpr auto kitchenLevelKey = "taskKitchenLevel";  // the best one won today; 1 is the first

void DailyTaskManager::created() {
    progress::levelEnded.add(this, &DailyTaskManager::keepBestLevel);  // before the goals are looked at
    AchievementCore::created();
    DailyRefresh::newDayEvent.add(this, &DailyTaskManager::randomizeTheTask);
}

void DailyTaskManager::keepBestLevel(const LevelEnd& level) {
    if (level.stall != "Kitchen" || !level.stars) return;
    GameDataPlayerPrefs::setInt(kitchenLevelKey,
                                std::max(level.level, GameDataPlayerPrefs::getInt(kitchenLevelKey, 0)));
}

void DailyTaskManager::randomizeTheTask() {
    auto& data = SaveData::gameData();
    data.moneyCountDailyTask = data.customerCountDailyTask = 0;
    GameDataPlayerPrefs::deleteKey(kitchenLevelKey);
    // Clears the whole table, not just yesterday's draw, so that a task drawn again later can be
    // reached and claimed anew.
    for (auto& task : all) record(task).hadAchieve = record(task).hadClaim = false;

    std::vector<int> left(all.size());
    std::iota(left.begin(), left.end(), 0);
    std::string drawn;
    for (std::size_t i = 0; i < tasksPerDay && !left.empty(); ++i) {
        auto one = left.begin() + dice::whole(0, static_cast<int>(left.size()));
        drawn += std::to_string(*one) + " ";
        // A drawn place is taken out, so no task comes twice in a day. A table with fewer than
        // five goals gives them all.
        left.erase(one);
    }
    GameDataPlayerPrefs::setString(drawnKey, drawn);
    checkPendingClaim();
}

std::vector<const Goal*> DailyTaskManager::goals() const {
    std::vector<const Goal*> today;
    std::istringstream drawn(GameDataPlayerPrefs::getString(drawnKey, ""));
    // Places beyond the end of the table are skipped, as after a table has become shorter; the day
    // then has fewer tasks. An empty string gives none.
    for (std::size_t index; today.size() < tasksPerDay && drawn >> index;)
        if (index < all.size()) today.push_back(&all[index]);
    return today;
}

RewardRecord& DailyTaskManager::record(const Goal& goal) const {
    return SaveData::gameData().getTaskRecord(goal.achieveName);
}

int DailyTaskManager::measure(const Goal& goal) const {
    auto& data = SaveData::gameData();
    switch (goal.type) {
    // The number of the best level, not how many were won: a condition of 4 is reached by winning
    // level 6 alone.
    case AchievementType::Level: return GameDataPlayerPrefs::getInt(kitchenLevelKey, 0);
    case AchievementType::PlayerLevel: return data.playerLevel;
    case AchievementType::Money: return data.moneyCountDailyTask;
    case AchievementType::Customer: return data.customerCountDailyTask;
    default: return 0;
    }
}

bool DailyTaskManager::isCounted(const Goal& goal) const { return goal.type != AchievementType::Level; }

// Without a day's tasks the list stays empty until it is opened again.
void DailyTaskManager::openList() {
    // Asked before the list is built, because the draw must come after it.
    bool isDrawn = !goals().empty();
    AchievementCore::openList();
    if (!isDrawn) randomizeTheTask();
}
