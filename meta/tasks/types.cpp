/*
 * Registers the two goal managers, the list row and the announcing sign.
 */
#include "meta/tasks/types.h"

#include "meta/tasks/achievement_manager.h"
#include "meta/tasks/daily_task_manager.h"

void addTaskTypes() {
    Types::add<AchievementManager>();
    Types::add<DailyTaskManager>();
    Types::add<GoalRow>();
    Types::add<PopOuts>();
}
