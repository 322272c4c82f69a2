/*
 * Narrows the shared achievement list to a day's goals: the overrides supply the base class with
 * the goals, each one's saved record and its measured progress, while the rest comes from
 * AchievementCore.
 */
#pragma once

#include "meta/tasks/achievement_core.h"
#include "save/progress.h"

// Goals for one day: five of its table.
class DailyTaskManager : public AchievementCore {
public:
    void randomizeTheTask();  // a new day
    void openList() override;

    void created() override;
    static void describe(Type<DailyTaskManager>& type) { type.base<AchievementCore>(); }

protected:
    std::vector<const Goal*> goals() const override;
    RewardRecord& record(const Goal& goal) const override;
    int measure(const Goal& goal) const override;
    bool isCounted(const Goal& goal) const override;

private:
    void keepBestLevel(const LevelEnd& level);
};
