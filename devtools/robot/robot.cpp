/*
 * Runs the robot from the command line: it reads the options, finds the stall, and hands over to
 * the whole street, the Carnival, clumsy levels or each level of a stall in turn. For a stall, the
 * dice, the clock and the player level are set before a scene opens, since the play starts from
 * them. The exit code is 2 for words it can't use, 1 when clumsy play met problems or playStreet()
 * returned false, else 0.
 */
#include "devtools/robot/robot.h"

#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "devtools/robot/carnival_robot.h"
#include "devtools/robot/clumsy.h"
#include "devtools/robot/shopping.h"
#include "devtools/robot/street.h"
#include "devtools/robot/visitor.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "save/save_data.h"
#include "stall/engine/level/running_level.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

#include <cstdio>
#include <map>

// From one act to the next; an idle player does nothing in a level but its tutorial.
static const std::map<std::string, Seconds> speeds{{"quick", 0.9f}, {"average", 1.3f}, {"slow", 1.8f}, {"idle", 0}};

static RobotScore playEachLevel(const Stall& stall, Seconds pace) {
    Play play{stall.levels};
    Visitor visitor(play, pace);
    visitor.setClock(DateTimeHelper::now());
    play.wait(1);
    auto& levels = StallTable::of(stall.name).levelScoreData.levelScoring;
    RobotScore score{.levels = static_cast<int>(levels.size())};
    for (auto& level : levels) {
        visitor.playLevel(stall, level.level);
        // Needs the levels side by side in memory; the last one has no neighbour to unlock.
        if (&level != &levels.back()) (&level + 1)->unlock() = 1;  // a robot that loses goes on too
        int got = level.stars(level.playerHighScore());
        std::printf("level %2d: %d stars, %3d of %d coins, %2d served, %d lost\n", level.level, got,
                    level.playerHighScore(), level.scoreStar3, RunningLevel::the()->served, RunningLevel::the()->lost);
        score.won += got > 0;
        score.stars += got;
        goShopping(visitor);
    }
    std::printf("%d levels, %d won, %d stars\n", score.levels, score.won, score.stars);
    return score;
}

// A player reaches a stall with the experience of the stalls before it.
static int playerLevelOnArrival(const Stall& stall) {
    constexpr int afterKitchen = 11, eachStall = 4;
    if (!stall.lock) return 0;
    // For two stalls in a row behind the Kitchen, the first gives 11 if its levelsBefore is above
    // 1, the second 11 + 4 = 15. A stall without a lock ends the chain with 0.
    if (stall.before != ShopName::Kitchen) return playerLevelOnArrival(stallOf(stall.before)) + eachStall;
    return stall.levelsBefore > 1 ? afterKitchen : 1;
}

// By somebody who knows the map, with the stand-in for a server.
static RobotScore visitCarnival(Seconds pace) {
    SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
    Play play{"MainMenu"};
    play.phone.settings.clear();
    Loading::loadingGUI("MainMenu");
    Visitor visitor(play, pace);
    return playCarnival(visitor);
}

RobotScore playStall(ShopName shop, const std::string& speed, int seed) {
    dice::seed(seed);
    // The Carnival branches off here, with the dice seeded but the player level left as it is.
    if (shop == ShopName::Carnival) return visitCarnival(speeds.at(speed));
    SaveData::gameData().playerLevel = playerLevelOnArrival(stallOf(shop));
    return playEachLevel(stallOf(shop), speeds.at(speed));
}

// "breakfast"
static std::optional<ShopName> stallCalled(const std::string& word) {
    for (auto& [name, number] : namesOf(ShopName{}))
        if (auto shop = static_cast<ShopName>(number); stallOf(shop).file == word) return shop;
    return {};
}

int commands::robot(const Words& words) {
    std::map<std::string, std::string> options{
        {"--speed", "average"}, {"--seed", "1"}, {"--clumsy", "0"}, {"--week", "0"}};
    // One stall and pairs of option and value make an odd count: "kitchen --speed slow" is 3
    // words. So words[i + 1] exists in the loop, and an empty list is refused before words[0] is
    // read.
    bool isUnderstood = words.size() % 2 == 1;
    for (std::size_t i = 1; isUnderstood && i < words.size(); i += 2) {
        isUnderstood = options.contains(words[i]);
        // An unknown option is stored as well, but it ends the loop and leads to the usage text.
        options[words[i]] = words[i + 1];
    }
    auto shop = stallCalled(isUnderstood ? words[0] : "");
    auto seed = toNumber(options["--seed"]), levels = toNumber(options["--clumsy"]), week = toNumber(options["--week"]);
    const bool isStreet = isUnderstood && words[0] == "street";
    // Tests whether each number could be read, not whether it is zero; 0 is the default of
    // --clumsy and --week.
    if ((!shop && !isStreet) || !seed || !levels || !week || !speeds.contains(options["--speed"])) {
        std::fprintf(stderr,
                     "usage: ./run robot STALL [--speed quick|average|slow|idle] [--seed N]\n"
                     "       ./run robot STALL --clumsy LEVELS [--seed N]   with slips and pauses, to find what gets "
                     "stuck or lost\n"
                     "       ./run robot carnival --week 1                  next week's event\n"
                     "       ./run robot street [--speed quick|average] [--seed N]   the whole game, from no save\n"
                     "stalls:");
        for (auto& stall : allStalls()) std::fprintf(stderr, " %s", stall.file.c_str());
        std::fprintf(stderr, "\n");
        return 2;
    }
    // Lives until the command returns, around all the play; wrong words return before it is made.
    OwnHome home;
    const std::string& speed = options["--speed"];
    if (isStreet) return playStreet(speeds.at(speed), speed == "quick", static_cast<int>(*seed)) ? 0 : 1;
    if (*week) DateTimeHelper::setNow(DateTimeHelper::now() + std::chrono::weeks(static_cast<int>(*week)));
    if (*levels < 1) {
        playStall(*shop, speed, static_cast<int>(*seed));
        return 0;
    }
    // playStall() seeds the dice itself; the clumsy way has to do it here.
    dice::seed(static_cast<int>(*seed));
    int problems = playClumsily(*shop, static_cast<int>(*levels));
    std::printf("%d levels, %d problems\n", static_cast<int>(*levels), problems);
    return problems ? 1 : 0;
}
