#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "tables/stall_table.h"

// What a result pays. The bonus is the level's own coins and one for each second that is left.
enum class Pay {
    bonusAtOnce,             // coins and bonus; after a second chance the coins that came since
    bonusAfterSecondChance,  // the coins; after a second chance all coins again, and the bonus
    onlyCoins,               // each coin once
};
// When the stall's count of won levels goes up.
enum class Counting { newLevels, everyWin, never };
const Names& namesOf(Pay);
const Names& namesOf(Counting);

// Counts what a level has brought, pays it, and says how to go on. Its first fields are the stall's own rules.
class LevelResult : public Component {
public:
    Pay pay = Pay::bonusAfterSecondChance;
    std::string bonusOf;  // the stall whose table names the level's own coins, if another one
    Counting counting = Counting::newLevels;
    int shopUntil = 1;                // up to that level index, going on leads to the item shop; -1: never
    bool shopOnlyAfterFirst = false;  // not after a lost second level
    bool asksForRating = true;
    std::string chanceText = "Message_PromptChance";
    std::string commentText = "Result";  // with _0 to _3, by the stars; {0}: coins for the next one
    std::string winner = "heroine-cheers", loser = "heroine-sorry";  // drawings
    int adRewardEarningPercent = 50;
    std::string guide;  // a key of the save: until it is there, a winner who is led to the shop can only go there

    Ref<Object> panel, lines;  // in the latter: a part with a "value" for each line that showPaid() names
    Ref<Drawn> panelBackdrop;
    Ref<Sprite> cook;
    Ref<Text> title, comment, tips, served, lost;
    std::vector<Ref<Object>> stars;
    std::vector<Ref<Button>> buttons;  // the first one goes on

    void started() override;
    static void describe(Type<LevelResult>& type);

protected:
    virtual void keepResult();  // high score, stars and the next level
    virtual void continueGame();
    int score = 0, starsWon = 0;

private:
    void finalizeScoring();  // once more when the level goes on after a second chance
    void countForTasks();
    int secondsLeft() const;
    void payOut();
    void showPaid();
    void showPanel();
    void showTexts();
    void hidePanel();
    bool leadsToShop() const;
    void letPress();

    Routine promptRateApp();
    Routine offerMoreCoins();
    Routine offerSecondChance();
    void ask(const std::string& question, void (LevelResult::*afterVideo)());
    int videoCoins() const;
    void giveMoreCoins();
    void goOnWithLevel();

    // For the buttons.
    void replay();
    void openScene(std::string name);

    struct Paid {
        float coins = 0, level = 0, time = 0, video = 0;
        float total() const { return coins + level + time + video; }
    } paid;  // by this result
    double levelStartTime = 0;
    bool hadSecondChance = false;  // which brings a second result
    bool hasPaid = false;          // for the first one
    float coinsBefore = 0;         // that the level had brought by then
    int servedBefore = 0;          // guests, by then
};
