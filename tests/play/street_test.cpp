/*
 * Takes a diary that brokenDemands finds nothing wrong with, spoils one number in it and expects
 * exactly one sentence back. The diary from closeShave therefore lies right on the limit of each
 * demand tried here: a step of one has to break that demand and leave the others whole.
 */
#include "devtools/robot/street_diary.h"

#include <gtest/gtest.h>

// The road itself takes too long for a test: CI runs `./run robot street`. This is about its verdict.

// Every demand is just kept.
static StreetDiary closeShave() {
    StreetDiary diary{.wantsAllStars = true, .lastPlayerLevel = 50};
    diary.stalls.fill({.sittingsWaited = 4,
                       .playerLevelOnArrival = 49,
                       .upgrades = 60,
                       .upgradesAffordable = 20,
                       .playerLevelAsked = 49,
                       .playerLevelAtEnd = 49,
                       .score = {30, 30, 90}});
    diary.carnival = {10, 10, 10};
    // This has to come after the fill, which writes the same values into each stall and would take
    // it away.
    diary.stalls[6].gemsPaid = 12;  // no stars open the Noodles stall
    // Two claimed out of two, for both; one more in `all` makes it two out of three.
    diary.achievements = diary.tasks = {.all = 2, .wasClaimed = {true, true}};
    return diary;
}

TEST(StreetRobot, TellsEachDemandThatIsMissedByOne) {
    EXPECT_EQ(brokenDemands(closeShave()), std::vector<std::string>{});
    const std::pair<void (*)(StreetDiary&), const char*> cases[] = {
        {[](StreetDiary& diary) { --diary.stalls[0].score.won; }, "Kitchen: not all levels"},
        {[](StreetDiary& diary) { --diary.stalls[1].score.stars; }, "Boutique: not all stars"},
        {[](StreetDiary& diary) { ++diary.stalls[2].gemsPaid; }, "Breakfast: the stars didn't"},
        {[](StreetDiary& diary) { ++diary.stalls.back().sittingsWaited; }, "Pizza: its gems"},
        {[](StreetDiary& diary) { ++diary.stalls[4].upgradesAffordable; }, "Grill: the wallet"},
        {[](StreetDiary& diary) { ++diary.stalls[4].playerLevelAsked; }, "Grill: an upgrade"},
        {[](StreetDiary& diary) { ++diary.stalls.back().playerLevelOnArrival; }, "The last player level"},
        {[](StreetDiary& diary) { --diary.carnival.won; }, "Carnival: not all levels"},
        {[](StreetDiary& diary) { ++diary.achievements.all; }, "Not every achievement"},
        {[](StreetDiary& diary) { ++diary.tasks.all; }, "Not every daily task"},
        {[](StreetDiary& diary) { ++diary.reports; }, "Something was reported"},
    };
    for (auto [spoil, sentence] : cases) {
        // A fresh diary for each case, or the spoilt numbers would add up.
        StreetDiary diary = closeShave();
        spoil(diary);
        auto broken = brokenDemands(diary);
        // ASSERT, because broken[0] below needs an element to be there.
        ASSERT_EQ(broken.size(), 1) << sentence;
        EXPECT_TRUE(broken[0].starts_with(sentence)) << broken[0];
    }
}
