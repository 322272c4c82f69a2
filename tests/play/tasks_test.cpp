/*
 * Follows achievements and daily tasks from the count that reaches them to what the player sees. A
 * test changes counts in the save or reports money, a guest or the end of a level, then reads the
 * news sign, the badges, the rows of the panels and the records in the save. The news sign needs
 * time to come and go, so play.wait stands between cause and check. Most tests run on the map
 * through Goals; the last two start a level instead.
 */
#include "devtools/play.h"
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/services/daily/daily_refresh.h"
#include "meta/tasks/achievement_manager.h"
#include "meta/tasks/daily_task_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/progress.h"
#include "save/save_data.h"
#include "stall/engine/level/running_level.h"
#include "tables/stall_table.h"

#include <gtest/gtest.h>

namespace {
Play onTheMap() {
    // Set before the Play is made, so that the scene finds it when it starts.
    GameDataPlayerPrefs::setInt("FirstTimePlaying", 1);
    return Play("MainMenu");
}

struct Goals : testing::Test {
    static GameData& data() { return SaveData::gameData(); }
    // What the sign at the top says, if there is one.
    static std::string news() {
        // An empty answer stands for a hidden sign, so a test can ask for "no news" and for a text
        // in the same way.
        Object& sign = *find("GoalNews")->child("sign");
        return sign.isActive() ? sign.child("name")->get<Text>()->words : "";
    }
    // Takes the numbers of the tasks with spaces between them, as in "0 4".
    static void drawTasks(const std::string& indexes) { GameDataPlayerPrefs::setString("taskIndex", indexes); }
    static std::string badge(const std::string& button) {
        Object* shown = find(button)->child("badge");
        return shown->isActive() ? shown->getBelow<Text>()->words : "";
    }

    // Members are made in the order they are declared: the scene has to stand before the
    // GUIManager is asked for.
    Play play = onTheMap();
    GUIManager& hud = GUIManager::the();
};
}  // namespace

TEST_F(Goals, AnAchievementIsToldAndClaimedOnce) {
    // One short of the 5000 that "First savings" needs; the 1 that follows makes it full.
    hud.updatePlayerTotalMoney(4999, true);
    play.wait(2);
    EXPECT_EQ(news(), "");
    EXPECT_EQ(badge("AchievementsButton"), "");
    hud.updatePlayerTotalMoney(1, true);
    play.wait(1);
    EXPECT_EQ(news(), "First savings");
    EXPECT_EQ(badge("AchievementsButton"), "1");
    play.wait(6);
    EXPECT_EQ(news(), "");

    play.tap("AchievementsButton").wait(1);
    EXPECT_EQ(find("rows")->child(0)->name(), "Achieve_Money_1");
    hud.closePanel();
    play.wait(1).tap("AchievementsButton").wait(1);
    // Kept from before the tap, so that the same button can be fired once more after it has been
    // used.
    auto* claim = find("Claim")->get<Button>();
    play.tap("Claim");
    EXPECT_TRUE(find("ClaimStars"));
    // The second press comes before any time has passed and must pay nothing: 5000 and one reward
    // of 200 make 5200, a second reward would make 5400.
    claim->fire();
    play.wait(1);
    EXPECT_EQ(data().totalMoney, 5200);
    EXPECT_EQ(data().playerExp, 20);
    EXPECT_EQ(badge("AchievementsButton"), "");
    EXPECT_EQ(find("Claim"), nullptr);
}

TEST_F(Goals, NewsOfAnAchievementAndATaskTakeTurns) {
    drawTasks("0 4");
    data().moneyCountDailyTask = 80;
    // One payment makes both goals news at once, and the sign has room for one of them.
    hud.updatePlayerTotalMoney(5000, true);
    play.wait(1);
    std::string first = news();
    play.wait(6.1f);
    std::string second = news();
    // Compared as sets, since either may come first. An equal first and second would leave a set
    // of one and fail.
    EXPECT_EQ((std::set{first, second}), (std::set<std::string>{"First savings", "Pocket money"}));
    play.wait(6.1f);
    EXPECT_EQ(news(), "");
}

TEST_F(Goals, ALevelCountsOnceItHasItsFirstStar) {
    auto& levels = StallTable::of("Kitchen").levelScoreData.levelScoring;
    // Five levels, each one point below its first star; the loop further down lifts them to
    // exactly scoreStar1, which must be enough.
    for (int i = 0; i < 5; ++i) levels[i].playerHighScore() = levels[i].scoreStar1 - 1;
    // No level or result is named here, so the five levels have to be counted from the high
    // scores.
    progress::levelEnded({"Kitchen"});
    EXPECT_FALSE(data().getAchievementRecord("Achieve_Level_1").hadAchieve);
    EXPECT_EQ(data().kitchenData.level, 0);
    for (int i = 0; i < 5; ++i) ++levels[i].playerHighScore();
    progress::levelEnded({"Kitchen"});
    EXPECT_TRUE(data().getAchievementRecord("Achieve_Level_1").hadAchieve);
    EXPECT_EQ(data().kitchenData.level, 5);
}

TEST_F(Goals, ADayBringsFiveTasksWhichOutliveARestart) {
    data().customerCountDailyTask = 50;
    progress::levelEnded({"Kitchen", 12, 500, 3});
    // Yesterday's claims, like the 50 guests above, are there for the new day to wipe out.
    for (auto& task : data().taskRecord) task.hadClaim = true;
    DailyRefresh::newDayEvent();
    EXPECT_EQ(data().customerCountDailyTask, 0);
    EXPECT_EQ(GameDataPlayerPrefs::getInt("taskKitchenLevel", 0), 0);
    for (auto& task : data().taskRecord) EXPECT_FALSE(task.hadClaim) << task.achieveName;
    play.tap("TasksButton").wait(1);
    auto names = [] {
        std::set<std::string> names;
        for (auto& row : find("rows")->children()) names.insert(row->name());
        return names;
    };
    auto today = names();
    // The names are a set, so five of them also means that no task was drawn twice.
    EXPECT_EQ(today.size(), 5u);
    data().customerCountDailyTask = 7;
    SaveData::save();
    // Drops the game in memory, so the next gameData() has to come from the file, as after a
    // restart.
    SaveData::forget();
    hud.closePanel();
    play.wait(1).tap("TasksButton").wait(1);
    EXPECT_EQ(names(), today);
    EXPECT_EQ(data().customerCountDailyTask, 7);
}

TEST_F(Goals, ALevelsEndTellsOfAllThatItBrought) {
    drawTasks("5 8 99 x");  // 20 guests, a win from level 5 on; the rest is not in the table
    data().customerCountDailyTask = 20;
    struct Case {
        LevelEnd level;
        const char* reached;
    };
    // The cases build on one another, so their order matters. The 20 guests count even with a lost
    // level: "1". A win on level 4 is too low and MalaySnack is another stall, so it stays "1".
    // Kitchen level 5 with a single star makes "2", and a later win on level 1 does not take that
    // back.
    for (auto& [level, reached] : {Case{{"Kitchen", 9, 5, 0}, "1"},
                                   {{"Kitchen", 4, 90, 3}, "1"},
                                   {{"MalaySnack", 9, 90, 3}, "1"},
                                   {{"Kitchen", 5, 90, 1}, "2"},
                                   {{"Kitchen", 1, 90, 1}, "2"}}) {
        progress::levelEnded(level);
        EXPECT_EQ(badge("TasksButton"), reached) << level.stall << " " << level.level;
    }
    // The second tap looks for "Claim" anew and meets the task that is left; the two rewards
    // together make 120.
    play.tap("TasksButton").wait(1).tap("Claim").wait(1).tap("Claim").wait(1);
    EXPECT_EQ(badge("TasksButton"), "");
    EXPECT_EQ(data().totalMoney, 120);
}

TEST_F(Goals, EachStallHasItsOwn) {
    data().breakfastData.customerserve = 50;
    // The stall is not named here, the count set above has to be enough.
    progress::customerLeft();
    play.wait(1);
    EXPECT_EQ(news(), LocalizationManager::localize("Achieve_CustomerBreakfast_1"));
    auto& levels = StallTable::of("MalaySnack").levelScoreData.levelScoring;
    for (int i = 0; i < 5; ++i) levels[i].playerHighScore() = levels[i].scoreStar1;
    progress::levelEnded({"MalaySnack", 5, 90, 1});
    // The guests of Breakfast are still unclaimed, the five levels of MalaySnack come on top.
    EXPECT_EQ(badge("AchievementsButton"), "2");
    play.tap("AchievementsButton").wait(1);
    EXPECT_EQ(find("rows")->child(0)->name(), "Achieve_SnackLevel_1");
}

TEST_F(Goals, TheBarShowsTheCountBesideIt) {
    auto& first = StallTable::of("Kitchen").levelScoreData.levelScoring[0];
    // Three stars still make one level, hence 1/5 and a bar of 0.2.
    first.playerHighScore() = first.scoreStar3;  // and no level is chosen, as after a restart
    play.tap("AchievementsButton").wait(1);
    auto& row = *find("Achieve_Level_1")->get<GoalRow>();
    EXPECT_EQ(row.progressText->words, "1/5");
    EXPECT_FLOAT_EQ(row.bar->amount, 0.2f);
}

TEST_F(Goals, ATaskThatOneWinReachesShowsNoCount) {
    drawTasks("5 8");  // 20 guests, and a win from level 5 on
    play.tap("TasksButton").wait(1);
    EXPECT_TRUE(find("Task_Customer_2")->child("progress")->isActive());
    EXPECT_FALSE(find("Task_Level_1")->child("progress")->isActive());
}

TEST(TaskOfTheDay, ToWinLevelFiveTakesAWin) {
    GameDataPlayerPrefs::setString("taskIndex", "8");
    // The lost round goes first: both share one save, where a task once reached would stay
    // reached.
    for (bool wins : {false, true}) {
        Play play{"CookingScene", Level{5}};
        play.wait(1);
        if (wins) GUIManager::the().updatePlayerCurrentMoney(1000, false);
        // Ends the level at once; the money given above decides whether it counts as won.
        RunningLevel::the()->endEvent();
        EXPECT_EQ(SaveData::gameData().getTaskRecord("Task_Level_1").hadAchieve, wins);
    }
}

TEST(GoalNews, KeepsClearOfTheResultsTitle) {
    Play play{"CookingScene", Level{2}};
    // Nobody plays, so the level runs out by itself; the 3 after it let the panel settle before
    // positions are compared.
    play.waitUntil([] { return find("Result")->child("panel")->isActive(); }, 400).wait(3);
    find<PopOuts>()->tell("Goals_TaskDone", "Task_Money_1");
    play.wait(1.5f);
    // Takes the middle of the left or right side, -1 or 1, through the object's matrix, so that
    // scale and the place of its parents count too.
    auto edge = [](const Object& thing, float side) {
        return thing.matrix()({side * thing.get<Sprite>()->size.x / 2, 0}).x;
    };
    EXPECT_LT(edge(*find("GoalNews")->child("sign"), 1), edge(*find("Result")->child("panel/title"), -1));
}
