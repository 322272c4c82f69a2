#include "devtools/robot/robot.h"
#include "devtools/robot/clumsy.h"
#include "engine/core/random.h"
#include "save/save_data.h"
#include "tests/play/each_stall.h"

#include <gtest/gtest.h>

struct Robot : OfEachStall {};
FOR_EACH_STALL(Robot);

// A stall has to be won by everybody who tries, and to leave something to wish for.
TEST_P(Robot, WinsAsWellAsItIsQuick) {
    struct {
        const char* speed;
        int won, fewestStars, mostStars;
    } cases[] = {{"quick", 30, 88, 90}, {"average", 30, 70, 85}, {"slow", 24, 24, 75}};
    SaveData::setCloudOn(false);  // which would take a moment to forget the last player
    for (auto& player : cases) {
        SaveData::reset();
        RobotScore score = playStall(GetParam(), player.speed);
        EXPECT_GE(score.won, player.won) << player.speed;
        EXPECT_GE(score.stars, player.fewestStars) << player.speed;
        EXPECT_LE(score.stars, player.mostStars) << player.speed;
    }
}

TEST_P(Robot, WinsNothingByDoingNothing) { EXPECT_EQ(playStall(GetParam(), "idle").won, 0); }

TEST_P(Robot, IsClumsyAndBreaksNothing) {
    dice::seed(2);
    EXPECT_EQ(playClumsily(GetParam(), 60), 0);
}
