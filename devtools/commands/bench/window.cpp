#include "devtools/commands/bench/bench.h"

#include "app/game_controller.h"
#include "app/window_game.h"
#include "devtools/play.h"
#include "engine/draw/stage.h"
#include "engine/game.h"
#include "engine/motion/tween.h"
#include "engine/platform/window.h"
#include "foundation/loading.h"
#include "meta/map/pan_with_mouse.h"

namespace bench {
namespace {

double megabytesHeld() {
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word && word != "VmRSS:";) continue;
    double kibibytes = 0;
    status >> kibibytes;
    return kibibytes * 1024 / 1e6;
}

void watchStart(Painter& painter, double began) {
    Stage stage(painter);
    game::frame(0, &stage);
    painter.present();
    print("start to first picture", wallSeconds() - began, "s", "at most", 0.2);
    find<GameController>()->stopRoutines();  // the bench takes over from the title
}

// Half a minute in the players' own loop, by the machine's clock. Two seconds before it, in which pages load, don't
// count; the bus sets off then, and drives to its stop in full sight.
void watchQuietMap(Window& window) {
    Play play{"MainMenu"};
    find<PanWithMouse>()->jumpTo(find("bus")->worldPosition().x);
    double began = 0, busy = 0;
    Object& clock = World::the().add("clock");
    motion::after(clock, 2, [&] { began = wallSeconds(), busy = processorSeconds(); }).inRealTime();
    bool isOver = false;
    motion::after(clock, 32, [&] { isOver = true, game::leave(); }).inRealTime();
    game::backgrounded.add(&clock, [](bool away) {
        if (away) throw std::runtime_error("The bench's window must stay in front: behind another, the game sleeps.");
    });
    game::play(window);
    if (!isOver) throw std::runtime_error("The bench's window was closed early.");
    print("untouched map, of one core", (processorSeconds() - busy) / (wallSeconds() - began) * 100, "%", "at most", 5);
    clock.destroy();
}

// Goes through all stalls as a player does, from the map over the list of levels. The clock is turned by hand, and only
// two pictures a second are shown, or a round would take an hour. Gives the most memory that was held after a level.
double playRound(Painter& painter, Stage& stage) {
    auto show = [&] {
        if (game::frame(0, &stage)) painter.present();
    };
    double most = 0;
    for (auto& stall : allStalls()) {
        Play play{stall.play, Level{lastLevel}};
        for (auto& scene : {std::string("MainMenu"), stall.levels, stall.play}) {
            Loading::loadingGUI(scene);
            while (Loading::isLoading()) game::frame(Time::longestFrame, &stage);
            play.wait(1);
            show();
        }
        playLevel(play, show);
        play.wait(4);  // the result has counted its coins
        show();
        most = std::max(most, megabytesHeld());
    }
    return most;
}

void watchMemory(Painter& painter) {
    Stage stage(painter);
    const double first = playRound(painter, stage);
    print("memory after a level in each stall", first, "MB", "at most", 150);
    print("memory after a second round", playRound(painter, stage), "MB", "first round", first);
}

}  // namespace

int watchWindow(double began) {
    return playInWindow("FirstScene", [began](Window& window) {
        watchStart(window.painter(), began);
        ownEverything();
        watchQuietMap(window);
        watchMemory(window.painter());
    });
}

}  // namespace bench
