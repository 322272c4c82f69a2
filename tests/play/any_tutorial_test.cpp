/*
 * Plays each stall's tutorials with the robot player, which acts on the running game until a
 * condition holds. Each lesson is paired with the level that brings it, marked as not done, and
 * the scene is opened again so that it starts. The tests then follow it to its end, leave it at
 * different moments, or put back a save from each of its steps and play on.
 */
#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "engine/scene/scene_file.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "meta/tutorials/tutorials.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"
#include "tables/stall_table.h"
#include "tests/play/each_stall.h"

namespace {
struct AnyTutorial : OfEachStall {
    StallTable& table = StallTable::of(stall.name);

    // Each with the level that brings it.
    std::vector<std::pair<const Tutorial*, int>> tutorials() const {
        std::vector<std::pair<const Tutorial*, int>> found;
        for (auto& tutorial : Tutorial::all()) {
            // A lesson tied to an entry of the menu comes with the first level of that entry; one
            // without an entry belongs to level 1.
            auto order = std::ranges::find(table.order, tutorial.name, &MenuOrder::lesson);
            if (tutorial.file == stall.file && tutorial.menu.empty())
                found.emplace_back(&tutorial, order == table.order.end() ? 1 : order->from);
        }
        return found;
    }
    void open(Play& play, int level) {
        // Levels are numbered from 1 here, but the table counts from zero.
        table.setLevel(level - 1);
        scenes::open(stall.play);
        play.wait(0.1f);
    }
    // Acts until that holds; false: it never did.
    bool playUntil(Play& play, const std::function<bool()>& over) {
        auto player = playerOf(stall);
        // The limit of 600 keeps a lesson that is stuck from running forever. The condition is
        // asked once more at the end, so that the last action still counts.
        for (double end = Time::real() + 600; !over() && Time::real() < end; play.wait(0.5f))
            if (auto act = player->next(0.5f)) perform(play, *act);
        return over();
    }
};
}  // namespace
FOR_EACH_STALL(AnyTutorial);

TEST_P(AnyTutorial, EndsWhenItsHandIsFollowed) {
    ASSERT_FALSE(tutorials().empty());
    for (auto [tutorial, level] : tutorials()) {
        Play play{stall.play, Level{level}};
        // Has to come before open, because the tutorial is started with the scene and one already
        // done would not begin.
        tutorial->setDone(false);
        open(play, level);
        ASSERT_TRUE(TutorialCore::tutorial) << tutorial->name;
        EXPECT_TRUE(playUntil(play, [] { return !TutorialCore::tutorial; })) << tutorial->name;
        EXPECT_TRUE(tutorial->isDone()) << tutorial->name;
        // The menu button must work again after the lesson, or the player could not leave the
        // level.
        EXPECT_TRUE(GUIManager::the().menuBtn->interactable) << tutorial->name;
    }
}

// Words that only tell the player to serve would swallow the very drag that they ask for.
TEST_P(AnyTutorial, HasATurnInWhichItsGuestIsServed) {
    auto serves = [](auto& line) { return line.to == "Guest" || line.touch == std::vector<std::string>{"Customer"}; };
    for (auto [tutorial, level] : tutorials())
        EXPECT_TRUE(std::ranges::any_of(tutorial->line, serves)) << tutorial->name;
}

TEST_P(AnyTutorial, DoesNotFollowThePlayerOutOfItsLevel) {
    auto [tutorial, level] = tutorials().front();
    GameDataPlayerPrefs::setInt("FirstTimeLevel", 1);  // the list's own tutorial
    // Different stays catch the lesson at different points, such as before its first words or in
    // the middle of a turn.
    for (Seconds stay = 0; stay < 8; stay += 0.8f) {
        Play play{stall.play, Level{level}};
        tutorial->setDone(false);
        open(play, level);
        play.wait(stay);
        GUIManager::the().openScene(stall.levels);
        play.wait(3);
        EXPECT_FALSE(TutorialCore::tutorial) << "left after " << stay << " s";
    }
}

// A closed game keeps what the save held at that moment, and nothing else.
TEST_P(AnyTutorial, LeavesEveryLevelPlayableWhereverTheGameIsClosed) {
    for (auto [tutorial, level] : tutorials()) {
        Play play{stall.play, Level{level}};
        tutorial->setDone(false);
        open(play, level);
        std::vector<GameData> saves;
        const TutorialLine* line = nullptr;
        playUntil(play, [&] {
            // Keeps a copy of the save whenever the turn has changed since the last look. It is
            // taken before the check for the end, so the state in which the lesson finishes is
            // kept too.
            if (std::exchange(line, TutorialCore::turn) != TutorialCore::turn) saves.push_back(SaveData::gameData());
            return !TutorialCore::tutorial;
        });
        for (auto& save : saves)
            for (int next : {1, level}) {
                // Puts back the save as it was at that step, then plays both the first level and
                // the lesson's own. Each must reach its end, even if the lesson starts over or
                // goes on there.
                SaveData::gameData() = save;
                open(play, next);
                ASSERT_TRUE(playUntil(play, [] { return find("Continue"); }))
                    << tutorial->name << ", then level " << next;
            }
    }
}
