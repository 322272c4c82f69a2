/*
 * Fills in the shared goal list so that every goal in the table is open at once and measured by
 * totals in the save.
 */
#pragma once

#include "meta/tasks/achievement_core.h"
#include "tables/stalls.h"

// Goals for the whole game.
class AchievementManager : public AchievementCore {
public:
    static void describe(Type<AchievementManager>& type) { type.base<AchievementCore>(); }

protected:
    std::vector<const Goal*> goals() const override;
    RewardRecord& record(const Goal& goal) const override;
    int measure(const Goal& goal) const override;

private:
    static int levelAchievementRecalculate(ShopName shop);
};
