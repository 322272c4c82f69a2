#include "devtools/play.h"
#include "stall/engine/level/running_level.h"
#include "tests/play/each_stall.h"

struct AnyLevel : OfEachStall {};
FOR_EACH_STALL(AnyLevel);

TEST_P(AnyLevel, ASecondChanceIsOnlyOfferedWhereItBringsGuests) {
    Play play{stall.play, Level{2}};
    theLevel().timeLimit = 15;
    play.waitUntil([] { return find("Continue"); }, 300).wait(3);
    ASSERT_TRUE(find("Continue"));
    if (!find("Yes")) return;
    play.tap("Yes").wait(15);
    EXPECT_FALSE(find("Continue")) << "the video was watched for nothing";
}
