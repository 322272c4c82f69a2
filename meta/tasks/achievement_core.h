#pragma once

#include "engine/ui/scroll_view.h"
#include "meta/tasks/goal_row.h"
#include "meta/tasks/pop_outs.h"

// What achievements and daily tasks have in common: a list in which reached goals are claimed, badges that count those,
// and news when one is reached.
class AchievementCore : public Component {
public:
    std::string table;     // of its goals, in assets
    std::string occasion;  // key of what the news say
    Ref<Object> panel;
    Ref<ScrollView> list;                 // its content holds the rows
    std::vector<Ref<Text>> pendingClaim;  // badges, there while something can be claimed
    Ref<PopOuts> popouts;

    // Something has happened that may have reached goals of those types; none: of any.
    void checkingAchievement(const std::vector<AchievementType>& types);
    virtual void openList();

    void created() override;
    static void describe(Type<AchievementCore>& type);

protected:
    virtual std::vector<const Goal*> goals() const = 0;  // that can be reached now, in the order of the list
    virtual RewardRecord& record(const Goal& goal) const = 0;
    virtual int measure(const Goal& goal) const = 0;
    virtual bool isCounted(const Goal&) const { return true; }  // false: one deed reaches it, so there is no "3/5"

    void checkPendingClaim();

    std::vector<Goal> all;

private:
    void check(const Goal& goal, bool shouldPopup);
    void addRow(const Goal& goal);
    void claim(const Goal& goal, GoalRow& row);
};
