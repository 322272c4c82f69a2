#include "devtools/clumsy.h"
#include "devtools/robot.h"
#include "engine/core/random.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

// The Kitchen has to be won by everybody who tries, and to leave something to wish for.
TEST(Robot, WinsTheKitchenAsWellAsItIsQuick) {
    struct {
        const char* speed;
        int won, fewestStars, mostStars;
    } cases[] = {{"quick", 30, 88, 90}, {"average", 30, 70, 85}, {"slow", 24, 24, 75}};
    SaveData::setCloudOn(false);  // which would take a moment to forget the last player
    for (auto& player : cases) {
        SaveData::reset();
        RobotScore score = playKitchen(player.speed);
        EXPECT_GE(score.won, player.won) << player.speed;
        EXPECT_GE(score.stars, player.fewestStars) << player.speed;
        EXPECT_LE(score.stars, player.mostStars) << player.speed;
    }
}

TEST(Robot, WinsNothingByDoingNothing) { EXPECT_EQ(playKitchen("idle").won, 0); }

TEST(Robot, IsClumsyAndBreaksNothing) {
    dice::seed(2);
    EXPECT_EQ(playClumsily(60), 0);
}
