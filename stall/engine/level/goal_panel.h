#pragma once

#include "engine/draw/text.h"

// Tells at the start of a level how many coins it takes.
class GoalPanel : public Component {
public:
    Ref<Object> panel;
    Ref<Drawn> backdrop;
    Ref<Text> level, coins;

    Seconds show(int levelNumber, int coinsNeeded);  // how long it takes
    void created() override;
    static void describe(Type<GoalPanel>& type);

private:
    void showTitle();
    int number = 1;  // of the level
};
