/*
 * Plays the game as a chain of child processes and judges the outcome. playStreet() puts the diary
 * into shared memory, and playToTheEnd() moves the clock from sitting to sitting and calls
 * startGameOnce() for each start. The child runs the session and writes to the diary; the parent
 * reads it to decide whether to go on. An exit status other than 0 ends the road.
 */
#include "devtools/robot/street.h"

#include "devtools/robot/street_diary.h"
#include "devtools/robot/street_session.h"
#include "engine/core/log.h"
#include "engine/core/random.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>
#include <cstdio>
#include <ctime>

// On the player's own clock, from a fixed Monday on, so that a seed always gives the same game.
static DateTime startOfSitting(const StreetDiary& diary) {
    // Sittings 0 and 1 are day 1 at 12 and at 19, sitting 2 is day 2 at 12. Day 1 is the 4th of
    // January, and mktime() carries over the months: day 29 gives the 32nd, which is the 1st of
    // February.
    std::tm time{.tm_hour = sittingHours[diary.sitting % sittingHours.size()],
                 .tm_mday = 3 + diary.day(),
                 .tm_year = 2027 - 1900,
                 .tm_isdst = -1};
    return DateTimeHelper::convertUnixTimestampToDateTime(static_cast<double>(std::mktime(&time)));
}

// Each start of the game is a new process, so nothing but the player's folder carries progress over a restart.
static bool startGameOnce(StreetDiary& diary, int seed) {
    // Text that still waits in the buffer would be copied into the child and printed twice.
    std::fflush(nullptr);
    if (pid_t game = fork(); game != 0) {
        // Stays at -1 if fork() fails, so that counts as a failed start, as does a child that is
        // ended by a signal.
        int status = -1;
        if (game > 0) waitpid(game, &status, 0);
        return status == 0;
    }
    onReport([&](const std::string&) { ++diary.reports; });
    // Seed 1 gives 1000 for the first start and 1001 for the second, so each start has its own
    // dice and can still be repeated.
    dice::seed(seed * 1000ull + diary.starts);
    int status = 0;
    try {
        playSession(diary);
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        status = 1;
    }
    // _exit() doesn't flush the buffers, and it skips the exit handlers and static destructors
    // that came over from the parent.
    std::fflush(nullptr);
    _exit(status);
}

static void printSummary(const StreetDiary& diary) {
    std::printf("%d starts of the game, %d times it was closed in a lesson; the last player level is %d\n",
                diary.starts, diary.timesClosedInLesson, diary.lastPlayerLevel);
    std::printf("%d presents, %d turns of the wheel, %d free gems, %d bus trips\n", diary.presents, diary.wheelTurns,
                diary.freeGems, diary.busTrips);
    std::printf("%d of %d achievements and %d of %d daily tasks earned by day %d\n", diary.achievements.claimed(),
                diary.achievements.all, diary.tasks.claimed(), diary.tasks.all, diary.day());
    for (auto& broken : brokenDemands(diary)) std::printf("NOT KEPT: %s\n", broken.c_str());
    int levels = 0, won = 0, stars = 0;
    for (auto& stall : diary.stalls) {
        levels += stall.score.levels;
        won += stall.score.won;
        stars += stall.score.stars;
    }
    std::printf("%zu stalls, %d levels, %d won, %d stars, %d days\n", diary.stallsDone, levels, won, stars,
                diary.carnivalDay);
}

static bool playToTheEnd(StreetDiary& diary, int seed) {
    constexpr int mostDays = 365;
    for (diary.now = startOfSitting(diary); !diary.isFinished; ++diary.starts) {
        // A session also fills this number up to end a sitting early, for example when it must
        // wait for gems. Until then diary.now stays where the last session left it, so the next
        // start goes on from there.
        if (diary.levelsInSitting == levelsPerSitting) {
            ++diary.sitting;
            diary.levelsInSitting = 0;
            diary.now = startOfSitting(diary);
        }
        if (diary.day() > mostDays || !startGameOnce(diary, seed)) {
            std::printf("The robot's road ends on day %d, after %zu stalls.\n", diary.day(), diary.stallsDone);
            return false;
        }
    }
    printSummary(diary);
    return brokenDemands(diary).empty();
}

bool playStreet(Seconds pace, bool wantsAllStars, int seed) {
    // Turns away members such as strings and vectors, whose memory would belong to one process
    // alone. It also means that no destructor has to run before munmap().
    static_assert(std::is_trivially_copyable_v<StreetDiary>);
    // MAP_SHARED lets the parent see what a child writes. Ordinary memory would be copied by
    // fork(), and the child's notes would be lost with it.
    void* shared = mmap(nullptr, sizeof(StreetDiary), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED) throw std::runtime_error("There is no memory for the robot's diary.");
    const bool isWhole = playToTheEnd(*new (shared) StreetDiary{.pace = pace, .wantsAllStars = wantsAllStars}, seed);
    munmap(shared, sizeof(StreetDiary));
    return isWhole;
}
