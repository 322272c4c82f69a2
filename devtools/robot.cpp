/*
 * Plays each Kitchen level once, in a Play of its own, and prints the result per level and in
 * total. The command checks its words first; then a loop taps or drags at the chosen pace until
 * the scene has no TouchManager any more or 900 seconds of Time::real() are over. Coins and
 * customer counts are read from static game state once that loop returns, before the next level's
 * Play is made.
 */
#include "devtools/commands.h"
#include "devtools/cook.h"
#include "devtools/play.h"
#include "engine/core/log.h"
#include "save/profile/other_data.h"
#include "save/save_data.h"
#include "stall/engine/blackboard.h"
#include "stall/engine/level/spawn_customer_manager.h"

#include <cstdio>
#include <map>

namespace {
// Seconds from one act to the next; an idle player does nothing.
const std::map<std::string, Seconds> speeds{{"quick", 0.9f}, {"average", 1.3f}, {"slow", 1.8f}, {"idle", 0}};

void playLevel(Play& play, Seconds everySoOften) {
    double end = Time::real() + 900;
    while (find("TouchManager") && Time::real() < end) {
        // Taken before the act, so the wait below covers just the rest of the interval: at 1.3
        // seconds, an act of 0.4 leaves 0.9.
        double next = Time::real() + (everySoOften ? everySoOften : 1);
        if (find("Overlay")) play.tap("Next");
        else if (auto act = everySoOften ? nextAct() : std::nullopt) act->onto.empty() ? play.tap(act->thing) : play.drag(act->thing, act->onto);
        play.wait(static_cast<float>(next - Time::real()));
    }
}
}  // namespace

int commands::robot(const Words& words) {
    std::string speed = words.size() == 3 && words[1] == "--speed" ? words[2] : "average";
    if (words.empty() || words.size() == 2 || !speeds.contains(speed)) {
        std::fprintf(stderr, "usage: ./run robot kitchen [--speed quick|average|slow|idle]\n");
        return 2;
    }
    int won = 0, stars = 0;
    auto& levels = StallTable::of("Kitchen").levelScoreData.levelScoring;
    for (auto& level : levels) {
        Play play("CookingScene", Level{level.level});
        playLevel(play, speeds.at(speed));
        int coins = OtherData::moneyCollect(), got = level.stars(coins);
        std::printf("level %2d: %d stars, %3d of %d coins, %d served, %d lost\n", level.level, got, coins, level.scoreStar3,
                    GameplayData::countOfCustomerServed, GameplayData::countOfCustomerLost);
        won += got > 0, stars += got;
    }
    std::printf("%zu levels, %d won, %d stars\n", levels.size(), won, stars);
    return 0;
}
