/*
 * Measures the goals for the whole game from totals in the save. All goals of the table are open
 * at once, and the base class does the checking, showing and paying.
 */
#include "meta/tasks/achievement_manager.h"

#include "save/save_data.h"
#include "tables/stall_table.h"

std::vector<const Goal*> AchievementManager::goals() const {
    std::vector<const Goal*> goals;
    for (auto& goal : all) goals.push_back(&goal);
    return goals;
}

RewardRecord& AchievementManager::record(const Goal& goal) const {
    return SaveData::gameData().getAchievementRecord(goal.achieveName);
}

int AchievementManager::measure(const Goal& goal) const {
    auto& data = SaveData::gameData();
    switch (goal.type) {
    case AchievementType::Level: return levelAchievementRecalculate(ShopName::Kitchen);
    case AchievementType::BreakfastLevel: return levelAchievementRecalculate(ShopName::Breakfast);
    case AchievementType::SnackLevel: return levelAchievementRecalculate(ShopName::Snack);
    case AchievementType::PlayerLevel: return data.playerLevel;
    case AchievementType::Money: return data.moneyCountAchievement;
    case AchievementType::Customer: return data.kitchenData.customerserve;
    case AchievementType::CustomerBreakfast: return data.breakfastData.customerserve;
    case AchievementType::CustomerSnack: return data.malaySnackData.customerserve;
    }
    // A type without a case measures 0, so a goal with a positive condition is never reached by
    // it.
    return 0;
}

// So many levels of the stall are won: each has a star.
int AchievementManager::levelAchievementRecalculate(ShopName shop) {
    auto& stall = StallTable::of(stallOf(shop).name);
    auto isWon = [](const LevelScoring& level) { return level.stars(level.playerHighScore()) > 0; };
    auto won = std::ranges::count_if(stall.levelScoreData.levelScoring, isWon);
    stall.save().level = static_cast<float>(won);
    return static_cast<int>(won);
}
