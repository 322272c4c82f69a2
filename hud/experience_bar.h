#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"

// The player level and the way to the next one. Only here is experience credited, so one must always be enabled.
class XPStatController : public Component {
public:
    Ref<Text> currentXPText;  // experience gathered at this level
    Ref<Text> playerLevelText;
    Ref<Sprite> expStatFill;

    void updatePlayerExpLevel(int exp);

    void enabled() override;
    void disabled() override;
    static void describe(Type<XPStatController>& type);
};
