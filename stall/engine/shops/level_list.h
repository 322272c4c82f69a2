#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "tables/stall_table.h"

// In the save: the prices of this stall have been reset once.
std::string priceResetKey();

// The plate of a level.
class LevelButton : public Component {
public:
    Ref<Text> levelText;
    Ref<Object> star1, star2, star3;
    Ref<Sprite> icon, lockedIcon;                 // what the level brings, until it is won; the latter has its own lock
    Vec2 iconRoom{92, 54}, lockedRoom{112, 100};  // pixels
    Ref<Object> lock;

    void show(const LevelScoring& level);
    void callAttention();  // the next one to play
    static void describe(Type<LevelButton>& type);
};

// The levels of a stall, to choose from.
class LevelList : public Component {
public:
    Ref<Object> levelbutton;  // a plate to copy
    Ref<Object> spacer;       // where the copies go
    Ref<ScrollView> size;
    Ref<Text> starsText;  // of all levels

    void started() override;
    void fillList();
    virtual void openLevel(int level);  // 0 is the first
    void openScene(std::string name);
    static void describe(Type<LevelList>& type);

private:
    void resetPrice();
    void showNewItem(LevelButton& button, const LevelScoring& level) const;
};
