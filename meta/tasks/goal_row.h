#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "meta/tasks/goal.h"

// A goal in its list: how far it is, then a button that claims its reward, at last a tick.
class GoalRow : public Component {
public:
    Ref<Sprite> icon, bar;
    Ref<Text> title, description, money, experience, progressText;
    Ref<Object> reward, progress, tick;
    Ref<Button> claim;

    void show(const Goal& goal, const RewardRecord& record);
    void showProgress(int value, int target);
    static void describe(Type<GoalRow>& type);
};
