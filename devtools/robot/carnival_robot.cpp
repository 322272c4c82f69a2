#include "devtools/robot/carnival_robot.h"

#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "foundation/loading.h"
#include "stall/carnival/data_manager.h"
#include "stall/carnival/level.h"

#include <cstdio>

using Service = carnival::DataManager_Carnival;

namespace {
class CarnivalRobot {
public:
    CarnivalRobot(Play& play, Seconds pace) : play(play), pace(pace) {}

    RobotScore playAll() {
        Loading::loadingGUI("MainMenu");
        openBoard();
        press("Play");
        RobotScore score;
        const int levels =
            std::min<int>(Service::currentEvent()->levels.size(), carnival::Event_Carnival::lastLevel + 1);
        for (int level = 1; level <= levels; ++level) {
            int stars = playLevel(level);
            score.won += stars > 0;
            score.stars += stars;
        }
        press("Back");
        openBoard();
        press("Leaderboard");
        reach("the leaderboard", [] { return find("Own") && !Service::currentEvent()->underWay; });
        std::printf("%s: rank %s with %s coins\n", Service::currentEvent()->eventName.c_str(),
                    Play::words("Own/rank").c_str(), Play::words("Own/score").c_str());
        std::printf("%d levels, %d won, %d stars\n", levels, score.won, score.stars);
        return score;
    }

private:
    static bool canPress(const std::string& name) {
        auto* button = find(name) && !Loading::isLoading() ? find(name)->get<Button>() : nullptr;
        return button && button->isInteractable();
    }

    // Turns the wheel, closes the news, follows the lessons and wants no videos.
    bool clearTheWay() {
        static const char* const answers[] = {"Next", "No", "Ok", "Great", "Understood"};
        if (auto* answer = std::ranges::find_if(answers, canPress); answer != std::end(answers))
            play.wait(1).tap(*answer).wait(1);
        else if (find("WheelPanel"))
            play.wait(1).swipe("hub", {0, -150}).wait(6);
        else if (find("NewsPanel"))
            play.wait(1).tap("Close").wait(1);
        else
            return false;
        return true;
    }

    // A server answers in its own time, whatever the game's clock says.
    void reach(const std::string& what, const std::function<bool()>& isThere) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        while (clearTheWay() || !isThere()) {
            if (std::chrono::steady_clock::now() > end)
                throw std::runtime_error("The robot can't get to " + what + ".");
            play.wait(0.1f);
        }
    }

    void press(const std::string& button) {
        reach(button, [&] { return canPress(button); });
        play.wait(1).tap(button).wait(1);
    }

    void openBoard() {
        reach("the Carnival's board", [this] {
            auto* event = Service::currentEvent();
            if (!event || event->underWay || Loading::isLoading()) return false;
            if (!find("CarnivalBoard")) play.tap("Carnival").wait(1);
            return find("CarnivalBoard") != nullptr;
        });
    }

    int playLevel(int number) {
        press("Level " + std::to_string(number));
        press("Start");
        reach("the level", [] { return RunningLevel::the() && !Loading::isLoading(); });
        auto player = playerOf(stallHere());
        for (double end = Time::real() + 900; !find("Continue") && Time::real() < end;) {
            double next = Time::real() + 0.3;
            if (auto act = pace ? player->next(pace) : std::nullopt) {
                next = Time::real() + pace;
                perform(play, *act);
            }
            play.wait(static_cast<float>(next - Time::real()));
        }
        const RunningLevel& level = *RunningLevel::the();
        const auto& result = *find<carnival::LevelScore_Carnival>();
        const int stars = result.starsEarned();
        std::printf("level %2d: %d stars, %3d of %d coins, %2d served, %d lost\n", number, stars, result.coins(),
                    level.row().scoreStar3, level.served, level.lost);
        play.wait(4);
        press("Levels");
        return stars;
    }

    Play& play;
    Seconds pace;
};
}  // namespace

RobotScore playCarnival(Play& play, Seconds pace) { return CarnivalRobot(play, pace).playAll(); }
