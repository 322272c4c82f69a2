#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"

// The player level and the way to the next one.
class ExperienceBar : public Component {
public:
    Ref<Text> currentXPText;  // experience gathered at this level
    Ref<Text> playerLevelText;
    Ref<Sprite> expStatFill;

    void enabled() override;
    void disabled() override;
    static void describe(Type<ExperienceBar>& type);

private:
    void updatePlayerExpLevel(int exp);
    int shownLevel = 0, shownExperience = 0;
};
