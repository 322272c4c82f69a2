/*
 * Runs the parts of the benchmark that the first word picks, or all of them without a word, and
 * holds the clocks, the printing and the cook that they share. The window's part runs in a second
 * process, which is given the word window and a start time; having two words is what makes it
 * watch its window rather than start yet another process. The exit code is 1 when a part fails and
 * 2 for a wrong word.
 */
#include "devtools/commands/bench/bench.h"

#include "devtools/commands/commands.h"
#include "devtools/known_stalls.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "meta/tutorials/tutorials.h"
#include "tables/stall_table.h"

#include <cstdio>

namespace bench {

double wallSeconds() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

double processorSeconds() { return double(std::clock()) / CLOCKS_PER_SEC; }

void print(const std::string& name, double ours, const char* unit, const char* other, double theirs) {
    std::printf("%-36s %8.2f %-3s %-12s %8.2f %-3s %6.2f\n", name.c_str(), ours, unit, other, theirs, unit,
                ours / theirs);
    // The window's process writes to the same output; without this, lines held back here could
    // come after its own.
    std::fflush(stdout);
}

void ownEverything() {
    knowTheNewStalls();
    for (auto& tutorial : Tutorial::all()) tutorial.setDone(true);
    for (auto& stall : allStalls()) {
        if (stall.lock) SaveData::gameData().*stall.lock = false;
        if (!stall.hasOwnTable()) continue;
        auto& table = StallTable::of(stall.name);
        for (auto& row : table.levelScoreData.levelScoring) row.unlock() = 1;
        for (auto& item : table.upgradeItem)
            while (item.nextStep()) table.improve(item);
    }
}

void playLevel(Play& play, const std::function<void()>& look) {
    constexpr Seconds pace = 1.5f, glance = 0.5f;
    auto player = playerOf(stallHere());
    for (double next = 0, end = Time::real() + 900; !find("Continue") && Time::real() < end; play.wait(glance)) {
        look();
        if (Time::real() < next) continue;
        // An act at 0 sets next to 1.25. The looks at 0.5 and 1 pass by, and the one at 1.5 acts;
        // the half glance of slack keeps rounding from putting it off to 2.
        next = Time::real() + pace - glance / 2;
        if (auto act = player->next(pace)) perform(play, *act);
    }
}

static void timeWithoutPictures() {
    Play play{"CookingScene", Level{lastLevel}};
    const double before = wallSeconds();
    play.wait(60);
    print("without pictures, real time", 60 / (wallSeconds() - before), "x", "at least", 1000);
}

// In a process of its own, so that its start and its memory are those of a game that has done nothing else.
static bool startWindow() {
    // With self in place of the number, the path would lead to the shell that system starts.
    const std::string program = "/proc/" + std::to_string(getpid()) + "/exe";  // its folder's name may hold quotes
    return std::system(("exec " + program + " bench window " + std::to_string(wallSeconds())).c_str()) == 0;
}

}  // namespace bench

int commands::bench(const Words& words) {
    const std::string part = words.empty() ? "" : words[0];
    if (part != "" && part != "frames" && part != "window") {
        std::fprintf(stderr, "usage: gerai_dev bench [frames|window]\n");
        return 2;
    }
    OwnHome home;
    setenv("SDL_AUDIODRIVER", "dummy", false);
    if (!getenv("DISPLAY") && !getenv("WAYLAND_DISPLAY")) setenv("SDL_VIDEODRIVER", "dummy", false);
    if (words.size() == 2) return bench::watchWindow(std::atof(words[1].c_str()));

    bool isSound = true;
    if (part != "window") {
        bench::timeWithoutPictures();
        // &= goes on after a failure, so that the window's part still runs.
        isSound &= bench::compareFrames();
    }
    if (part != "frames") isSound &= bench::startWindow();
    return isSound ? 0 : 1;
}
