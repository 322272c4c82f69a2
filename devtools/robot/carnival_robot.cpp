/*
 * Plays the running Carnival event through its own screens: board, levels, results, then the
 * leaderboard. Buttons, board and leaderboard are awaited in one polling loop that lets the
 * visitor answer, looks for what is needed and passes a little play time, so a button is tapped
 * only once it can be pressed. The calls follow the order of the screens, and one that doesn't
 * come up within 30 seconds ends the run with an exception.
 */
#include "devtools/robot/carnival_robot.h"

#include "devtools/robot/visitor.h"
#include "foundation/loading.h"
#include "stall/carnival/client.h"
#include "stall/carnival/level.h"

#include <cstdio>

using Service = carnival::CarnivalClient;

namespace {
class CarnivalRobot {
public:
    CarnivalRobot(Visitor& visitor, bool tells) : visitor(visitor), tells(tells) {}

    RobotScore playAll() {
        openBoard();
        press("Play");
        RobotScore score;
        // The event may hold more levels than are played, or fewer: with a lastLevel of 9, 12
        // levels give 10 and 7 give 7.
        score.levels = std::min<int>(Service::currentEvent()->levels.size(), carnival::CarnivalEvent::lastLevel + 1);
        for (int level = 1; level <= score.levels; ++level) {
            int stars = playLevel(level);
            score.won += stars > 0;
            score.stars += stars;
        }
        press("Back");
        openBoard();
        press("Leaderboard");
        reach("the leaderboard", [] { return find("Own") && !Service::currentEvent()->underWay; });
        if (!tells) return score;
        std::printf("%s: rank %s with %s coins\n", Service::currentEvent()->eventName.c_str(),
                    Play::words("Own/rank").c_str(), Play::words("Own/score").c_str());
        std::printf("%d levels, %d won, %d stars\n", score.levels, score.won, score.stars);
        return score;
    }

private:
    // A server answers in its own time, whatever the game's clock says.
    void reach(const std::string& what, const std::function<bool()>& isThere) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(30);
        for (visitor.answer(); !isThere(); visitor.answer()) {
            // Checked only after a look has failed, so what is there in time for that look still
            // counts.
            if (std::chrono::steady_clock::now() > end)
                throw std::runtime_error("The robot can't get to " + what + ".");
            play.wait(0.1f);
        }
    }

    void press(const std::string& button) {
        reach(button, [&] { return Visitor::canPress(button); });
        play.wait(1);
        visitor.tap(button);
    }

    void openBoard() {
        reach("the Carnival's board", [this] {
            auto* event = Service::currentEvent();
            if (!event || event->underWay || Loading::isLoading()) return false;
            // This check acts too: while no board is there, it taps Carnival again on each round,
            // but not while the event is underWay or something is loading.
            if (!find("CarnivalBoard")) play.tap("Carnival").wait(1);
            return find("CarnivalBoard") != nullptr;
        });
    }

    int playLevel(int number) {
        press("Level " + std::to_string(number));
        press("Start");
        Visitor::awaitScene(play, stallOf(ShopName::Carnival).play);
        visitor.cook();
        const RunningLevel& level = *RunningLevel::the();
        const auto& result = *find<carnival::CarnivalResult>();
        const int stars = result.starsEarned();
        if (tells)
            std::printf("level %2d: %d stars, %3d of %d coins, %2d served, %d lost\n", number, stars, result.coins(),
                        level.row().scoreStar3, level.served, level.lost);
        press("Levels");
        return stars;
    }

    Visitor& visitor;
    // Taken from visitor, so it has to be declared after it: members are initialised in that
    // order.
    Play& play = visitor.play;
    bool tells;
};
}  // namespace

RobotScore playCarnival(Visitor& visitor, bool tells) { return CarnivalRobot(visitor, tells).playAll(); }
