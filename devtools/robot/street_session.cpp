/*
 * Plays one start of the game, from the first scene until it is left or closed in a lesson. After
 * the gifts a session does one of three things: it goes on with the current stall, visits the
 * Carnival, or plays more levels for open goals. The diary decides which, and takes the results.
 * endGame() notes the possessions and the time, and the next start compares its own possessions
 * with them.
 */
#include "devtools/robot/street_session.h"

#include "devtools/robot/carnival_robot.h"
#include "devtools/robot/shopping.h"
#include "devtools/robot/street_gifts.h"
#include "devtools/robot/visitor.h"
#include "engine/core/log.h"
#include "engine/game.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/other_data.h"
#include "tables/stall_table.h"

#include <cstdio>

// Sums up the progress of all stalls in plain numbers, which fit into the shared diary and can be
// compared with ==.
static Possessions possessionsNow() {
    Possessions all{.coins = OtherData::totalMoney(),
                    .gems = OtherData::gems(),
                    .playerLevel = OtherData::playerLevel(),
                    .experience = OtherData::playerExp()};
    for (auto& boost : SaveData::gameData().powerUpNewData.records) all.boosts += boost.amount;
    for (auto shop : streetOrder) {
        const StallTable& table = StallTable::of(stallOf(shop).name);
        all.openStalls += !stallOf(shop).isLocked();
        all.stars += table.levelScoreData.collectedStars();
        // An upgrade under way counts as done, so the sum stays the same when it is finished
        // between two starts: level 2 and one under way make 3, and so does level 3.
        for (auto* list : {&table.upgradeItem, &table.upgradeInteriorItem})
            for (auto& item : *list) all.upgrades += item.level() + item.upgrading();
    }
    return all;
}

// Has to run before the first purchase in the stall, since it notes what the wallet on arrival
// could buy.
static void noteArrival(const StallTable& table, StallNotes& notes) {
    std::vector<float> prices;
    for (auto* list : {&table.upgradeItem, &table.upgradeInteriorItem})
        for (auto& item : *list) {
            if (has(table.shops.unsold, item.name)) continue;
            for (auto& step : item.upgradeStat) {
                prices.push_back(step.price);
                notes.playerLevelAsked = std::max(notes.playerLevelAsked, step.playerLevelNeeded);
            }
        }
    std::ranges::sort(prices);
    // Turns sorted prices into running totals: 10, 20, 50 become 10, 30, 80. With 35 coins the
    // first total above the wallet is the third, so two steps are affordable; exactly 30 coins
    // give two as well.
    std::partial_sum(prices.begin(), prices.end(), prices.begin());
    notes.upgrades = static_cast<int>(prices.size());
    notes.upgradesAffordable =
        static_cast<int>(std::ranges::upper_bound(prices, OtherData::totalMoney()) - prices.begin());
    notes.coinsOnArrival = static_cast<int>(OtherData::totalMoney());
    notes.playerLevelOnArrival = OtherData::playerLevel();
    notes.score.levels = table.levels.count;
    // A stall can take several sittings, and this keeps a later one from noting the arrival again.
    notes.hasArrived = true;
}

// The price is 0 once no stall is locked. Then nothing is saved for, and playOn() sends no more
// buses.
static int nextGemPrice() {
    auto next = std::ranges::find_if(streetOrder, [](ShopName shop) { return stallOf(shop).isLocked(); });
    return next == streetOrder.end() ? 0 : stallOf(*next).gems;
}

// The first level that shows fewer stars than that in the list; 0: there is none.
static int firstLevelBelow(int stars, const StallTable& table) {
    for (auto& level : table.levelScoreData.levelScoring)
        if (level.stars(level.playerHighScore()) < stars) return level.level;
    return 0;
}

// Where guests and levels count for a goal of that type. Those of the daily tasks count in the Kitchen.
static ShopName stallFor(std::optional<AchievementType> type) {
    using enum AchievementType;
    // An empty type equals none of these, so the Kitchen is chosen when only daily tasks are
    // missing.
    if (type == BreakfastLevel || type == CustomerBreakfast) return ShopName::Breakfast;
    if (type == SnackLevel || type == CustomerSnack) return ShopName::Snack;
    return ShopName::Kitchen;
}

namespace {
class Session {
public:
    explicit Session(StreetDiary& diary) : diary(diary) {}

    void run() {
        try {
            playOn();
        } catch (const GameClosed&) {
            // A game closed in a lesson is a normal end, so endGame() still runs and the next
            // start is compared with it. Other exceptions pass by endGame() and make the whole
            // process fail.
            diary.wasClosedInLesson = true;
            ++diary.timesClosedInLesson;
        }
        endGame();
    }

private:
    void playOn() {
        startGame();
        takeGifts(visitor, diary);
        if (diary.stallsDone < streetOrder.size())
            goOnWithStall();
        else if (!diary.carnivalDay)
            visitCarnival();
        else
            playForGoals();
        // After the levels, so that goals reached in this session are claimed in it.
        claimGoals(visitor, diary);
        // If the next stall costs 10 gems, the bus goes only while there are fewer than 20.
        if (OtherData::gems() < 2 * nextGemPrice()) sendBus(visitor);  // its fare is better spent otherwise
        for (auto* button : {"MenuButton", "Quit", "Leave"}) visitor.tap(button);
    }

    void startGame() {
        play.phone.settings.clear();  // the stand-in answers, as it does for a player
        visitor.setClock(diary.now);
        // It leaves lessons, but then hears one to its end.
        constexpr float usual = 0.1f;
        // Reads the note and clears it in one step. After a closed lesson the impatience is 0
        // until a lesson has been heard, and then the handler below sets it back to the usual
        // value.
        visitor.impatience = std::exchange(diary.wasClosedInLesson, false) ? 0 : usual;
        TutorialCore::heardEvent.add([this](const std::string&) { visitor.impatience = usual; });
        diary.lastPlayerLevel = OtherData::totalPlayerLevel();
        // The first start has nothing to compare with, as atClosing is still empty. Later ones
        // compare twice, here and again on the map, so the report can tell where a difference came
        // in.
        if (diary.starts) missNothing("in the player's file");  // the cloud's copy hasn't been asked for yet
        play.wait(2);
        if (!diary.starts) visitor.press("English");
        Visitor::awaitScene(play, "MainMenu");
        if (diary.starts) missNothing("on the map");
        play.wait(2);
        visitor.answer();
    }

    void missNothing(const std::string& where) const {
        if (possessionsNow() != diary.atClosing)
            report("After the restart on day " + std::to_string(diary.day()) + " something is different " + where +
                   ".");
    }

    void endGame() {
        diary.wheelTurns += visitor.wheelTurns;
        // Taken before game::leaving(), so whatever is lost while the game closes shows up at the
        // next start.
        diary.atClosing = possessionsNow();
        // Lets the next start of the same sitting go on from this time. A new sitting sets its
        // own.
        diary.now = DateTimeHelper::now();
        game::leaving();
        play.phone.finish();
    }

    void goOnWithStall() {
        const Stall& stall = stallOf(streetOrder[diary.stallsDone]);
        const StallTable& table = StallTable::of(stall.name);
        StallNotes& notes = diary.stalls[diary.stallsDone];
        if (!unlock(stall, notes)) {
            ++notes.sittingsWaited;
            // Ends the sitting, so the next start comes at the next one, with new gifts to
            // collect. Without it the robot would start again at once with the same few gems.
            diary.levelsInSitting = levelsPerSitting;
            return;
        }
        if (!notes.hasArrived) noteArrival(table, notes);
        enter(stall);
        // The next level is worked out anew each round, because the one just played may have to be
        // repeated. What is left of the stall waits for another sitting.
        for (; nextLevel(table) && diary.levelsInSitting < levelsPerSitting; ++diary.levelsInSitting) {
            // A stall of 40 levels is given up after 200 plays, repeated ones included.
            if (notes.levelsPlayed == 5 * notes.score.levels)
                throw std::runtime_error(stall.name + ": the robot gives up at level " +
                                         std::to_string(nextLevel(table)) + ".");
            visitor.playLevel(stall, nextLevel(table));
            ++notes.levelsPlayed;  // to its end
            goShopping(visitor, savings(table));
        }
        visitor.goTo("MainMenu", "Back");
        // noteEnd() moves the diary on to the next stall, so it may run only when no level is left
        // to play here.
        if (!nextLevel(table)) noteEnd(table, notes);
    }

    // All levels once, and only then the missing stars, for which the shop has meanwhile done its part.
    int nextLevel(const StallTable& table) const {
        if (int level = firstLevelBelow(1, table)) return level;
        return diary.wantsAllStars ? firstLevelBelow(3, table) : 0;
    }

    // What is bought for a stall's last five levels doesn't pay any more, unless they have to be played again.
    Savings savings(const StallTable& table) const {
        const StallNotes& notes = diary.stalls[diary.stallsDone];
        // In a stall of 40 levels, plays 36 to 40 fall under this, and all coins are kept. From
        // play 41 on levels are being repeated, and the robot spends again.
        const bool isNearlyDone =
            notes.levelsPlayed > notes.score.levels - 5 && notes.levelsPlayed <= notes.score.levels;
        // The gems for the next stall are held back in either case, so upgrades get what lies
        // above its price.
        return {.coins = isNearlyDone || !nextLevel(table) ? OtherData::totalMoney() : 0, .gems = nextGemPrice()};
    }

    // False: it has too few gems.
    bool unlock(const Stall& stall, StallNotes& notes) {
        if (!stall.isLocked()) return true;
        visitor.tap(stall.name);
        if (find("GemUnlock")) {
            const int price = std::stoi(Play::words("Open/number"));
            if (OtherData::gems() >= price) {
                visitor.press("Open");
                notes.gemsPaid = price;
            }
        } else if (!find("StallBoard")) {
            throw std::runtime_error(stall.name + " can't be opened.");
        }
        visitor.tap("Close");
        // Taken from the stall and not from the press, so a press that opened nothing counts as
        // waiting.
        return !stall.isLocked();
    }

    void enter(const Stall& stall) {
        visitor.tap(stall.name);
        visitor.goTo(stall.levels, "Play");
    }

    void noteEnd(const StallTable& table, StallNotes& notes) {
        // Adds to a sum that starts at 0, which works because a stall is finished once. The number
        // of levels was noted on arrival.
        for (auto& level : table.levelScoreData.levelScoring)
            notes.score.won += level.stars(level.playerHighScore()) > 0;
        notes.score.stars = table.levelScoreData.collectedStars();
        notes.playerLevelAtEnd = OtherData::playerLevel();
        // From here on diary.stallsDone points at the next stall, so savings() would read the
        // wrong notes.
        ++diary.stallsDone;
        std::printf(
            "%-12s %2d stars, %5.0f coins, %2d gems, player level %2d, day %2d | waited %.1f days, paid %2d gems; "
            "came with %5d coins for %2d of %3d upgrades, which ask for level %2d; played %d levels\n",
            table.stall->name.c_str(), notes.score.stars, OtherData::totalMoney(), OtherData::gems(),
            notes.playerLevelAtEnd, diary.day(), notes.daysWaited(), notes.gemsPaid, notes.coinsOnArrival,
            notes.upgradesAffordable, notes.upgrades, notes.playerLevelAsked, notes.levelsPlayed);
    }

    void visitCarnival() {
        diary.carnival = playCarnival(visitor, false);
        visitor.tap("Close");  // the leaderboard
        visitor.tap("Close");  // the board
        // Days begin at 1, so this is never 0, and later sessions go on to playForGoals().
        diary.carnivalDay = diary.day();
        // The visit takes up the rest of the sitting, whatever was played before it.
        diary.levelsInSitting = levelsPerSitting;
        std::printf("%-12s %2d stars, %5.0f coins, %2d gems, player level %2d, day %2d\n", "Carnival",
                    diary.carnival.stars, OtherData::totalMoney(), OtherData::gems(), OtherData::playerLevel(),
                    diary.day());
    }

    // Some goals want more guests than a stall's levels bring, and some tasks may not have been drawn yet.
    void playForGoals() {
        constexpr int mostDays = 30;
        auto missing = missingAchievement(diary);
        // Judged by the marks of earlier sessions, since claiming comes after this in playOn();
        // the road thus ends one start after the last claim. After a Carnival on day 40 the robot
        // stops on day 71 at the latest, and brokenDemands() names what is missing.
        diary.isFinished =
            (!missing && diary.tasks.claimed() == diary.tasks.all) || diary.day() > diary.carnivalDay + mostDays;
        if (diary.isFinished) return;
        const Stall& stall = stallOf(stallFor(missing));
        enter(stall);
        for (; diary.levelsInSitting < levelsPerSitting; ++diary.levelsInSitting) {
            // The stall's last level is played over and over, as these plays are for the goals and
            // not for stars.
            visitor.playLevel(stall, StallTable::of(stall.name).levels.count);
            visitor.goTo(stall.levels, "Levels");
        }
        visitor.goTo("MainMenu", "Back");
    }

    StreetDiary& diary;
    Play play{"FirstScene"};
    // Stays below play, because members are built in this order and the visitor is given play.
    Visitor visitor{play, diary.pace};
};
}  // namespace

void playSession(StreetDiary& diary) {
    // Set before the Session is made, so that the game's first scene already begins at the diary's
    // time.
    DateTimeHelper::setNow(diary.now);
    Session(diary).run();
}
