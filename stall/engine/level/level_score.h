#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "tables/stall_table.h"

// Counts what a level has brought, pays it, and says how to go on. Its first fields say what this stall does in its own
// way.
class LevelScore : public Component {
public:
    bool paysAtOnce = true;      // the level's own coins with its first result; else only after a second chance
    bool countsReplays = false;  // a level won again raises the stall's level too
    int shopUntil = 1;           // up to that level index, going on leads to the item shop; -1: never
    int adRewardEarningPercent = 50;
    std::string guide;  // a key of the save: until it is there, a winner can only go on

    Ref<Object> panel;
    Ref<Drawn> panelBackdrop;
    Ref<Sprite> cook;
    Ref<Text> title, comment, earning, tips, timebonus, served;
    std::vector<Ref<Object>> stars;
    std::vector<Ref<Button>> buttons;  // the first one goes on

    // Once more when the level goes on after a second chance.
    void finalizeScoring(Seconds timeUsed);

    void started() override;
    static void describe(Type<LevelScore>& type);

private:
    StallTable& table() const;
    int timeBonus() const;
    void pay();
    void unlockNext();
    void showPanel();
    void hidePanel();
    void letPress();

    Routine promptRateApp();
    Routine offerMoreCoins();
    Routine offerSecondChance();
    void giveMoreCoins();
    void goOnWithLevel();

    // For the buttons.
    void continueGame();
    void replay();
    void openLevels();
    void openShop();
    void openInterior();

    int level = 0;  // its index
    int score = 0, starsWon = 0, secondsUsed = 0;
    double levelStartTime = 0;
    float collectedMoney = 0;  // what the first result has paid
    bool hadSecondChance = false;
};
