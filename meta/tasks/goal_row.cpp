/*
 * Fills one row of a goal list from a goal and its saved record. The two flags of the record
 * choose what is visible, and the progress numbers come separately through showProgress.
 */
#include "meta/tasks/goal_row.h"

#include "engine/core/numbers.h"
#include "foundation/texts/localization_manager.h"

void GoalRow::show(const Goal& goal, const RewardRecord& record) {
    icon->drawing = goal.sprite;
    title->words = LocalizationManager::localize(goal.achieveName);
    description->words = withValues(LocalizationManager::localize(goal.description), {std::to_string(goal.condition)});
    money->words = toText(goal.rewardMoney);
    experience->words = std::to_string(goal.rewardExp);
    // Three states follow: not reached shows progress and reward; reached but unclaimed shows the
    // claim button and reward; claimed shows only the tick.
    object().get<Sprite>()->drawing = record.hadAchieve ? "row-done" : "row";
    progress->setActive(!record.hadAchieve);
    claim->object().setActive(record.hadAchieve && !record.hadClaim);
    reward->setActive(!record.hadClaim);
    tick->setActive(record.hadClaim);
}

void GoalRow::showProgress(int value, int target) {
    // The text keeps the true count, so 7 of 5 reads "7/5" while the bar stops at full.
    progressText->words = std::to_string(value) + "/" + std::to_string(target);
    // Without the cast, 3 of 4 would divide as integers and give 0 instead of 0.75.
    bar->amount = std::clamp(static_cast<float>(value) / target, 0.f, 1.f);
}

void GoalRow::describe(Type<GoalRow>& type) {
    type.field("icon", &GoalRow::icon)
        .field("title", &GoalRow::title)
        .field("description", &GoalRow::description)
        .field("reward", &GoalRow::reward, "until it is claimed")
        .field("money", &GoalRow::money)
        .field("experience", &GoalRow::experience)
        .field("progress", &GoalRow::progress, "until it is reached")
        .field("progressText", &GoalRow::progressText)
        .field("bar", &GoalRow::bar)
        .field("claim", &GoalRow::claim)
        .field("tick", &GoalRow::tick, "once it is claimed");
}
