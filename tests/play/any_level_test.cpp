/*
 * Plays levels of each stall to their end and checks the second chance and the closing time.
 * Nobody serves here, so guests leave by themselves and the lost count tells how many came.
 */
#include "devtools/play.h"
#include "stall/engine/guests/arrivals.h"
#include "tests/play/each_stall.h"

struct AnyLevel : OfEachStall {};
FOR_EACH_STALL(AnyLevel);

TEST_P(AnyLevel, ASecondChanceIsOnlyOfferedWhereItBringsGuests) {
    Play play{stall.play, Level{2}};
    theLevel().timeLimit = 15;
    play.waitUntil([] { return find("Continue"); }, 300).wait(3);
    ASSERT_TRUE(find("Continue"));
    // Not offering a second chance is fine; only one that was accepted has to keep the level
    // going.
    if (!find("Yes")) return;
    play.tap("Yes").wait(15);
    EXPECT_FALSE(find("Continue")) << "the video was watched for nothing";
}

// Everybody leaves in anger, so the level is lost; that must not be the best way to a full purse.
TEST_P(AnyLevel, ASecondChanceBringsAFewMoreGuests) {
    const int more = stall.name == "Boutique" ? 2 : 5;
    Play play{stall.play, Level{2}};
    play.waitUntil([] { return theLevel().hasBegun(); });
    theLevel().patience = 2;
    play.waitUntil([] { return find("Yes"); }, 600).wait(1);
    int before = theLevel().lost;
    // The old panel has to be gone first, or the next wait would find its Continue and end at
    // once.
    play.tap("Yes").waitUntil([] { return !find("Continue"); });
    play.waitUntil([] { return find("Continue"); }, 600);
    EXPECT_EQ(theLevel().lost, before + more);
}

TEST_P(AnyLevel, NobodyComesOnceTheTimeIsOver) {
    for (Seconds end = 2; end < 12; end += 1.3f) {
        Play play{stall.play, Level{2}};
        if (!find<SeatedArrivals>()) GTEST_SKIP() << "customers of the Boutique come to no seats";
        play.waitUntil([&] { return theLevel().timeUsed() > end; });
        // Set only after that moment has passed, so the time is up immediately. Those lost so far
        // plus those still here must then equal the final count.
        theLevel().timeLimit = end;
        auto isHere = [](Guest* one) { return one->object().tag == "Guest"; };  // not on the way out
        int haveCome = theLevel().lost + static_cast<int>(std::ranges::count_if(World::the().all<Guest>(), isHere));
        play.waitUntil([] { return find("Continue"); }, 200);
        EXPECT_EQ(theLevel().lost, haveCome) << "time over after " << end << " s";
    }
}
