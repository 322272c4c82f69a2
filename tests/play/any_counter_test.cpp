/*
 * Handles the counter of each stall in ways no level plans for, and checks that nothing is lost,
 * doubled or left hanging. One test makes 1500 random moves and then inspects the parts at rest;
 * the others check that whatever can be lifted has a use, and that an open refill panel hides
 * nothing but guests. Parts are picked and touched by object name, through the same Play that
 * other tests use.
 */
#include "devtools/play.h"
#include "engine/core/random.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/scene/scene_file.h"
#include "stall/engine/counter/dessert_tray.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/counter/touch.h"
#include "stall/engine/counter/tray.h"
#include "stall/engine/counter/utensil.h"
#include "stall/engine/guests/guest.h"
#include "tests/play/each_stall.h"

struct AnyCounter : OfEachStall {};
FOR_EACH_STALL(AnyCounter);

// Makes one random move. Kind 3 just waits, 4 and 5 press and release on the spot, and the rest
// drag from one part to another. During the hold, kind 0 cancels the finger, 1 stops the time and
// 2 switches the touch off. Portions are left out, as they exist only while something is carried.
static void touchAnything(Play& play, StallTouch& touch) {
    std::vector<std::string> things;
    for (auto* part : World::the().all<CounterPart>())
        if (!dynamic_cast<Portion*>(part)) things.push_back(part->object().name());
    std::string one = things[dice::whole(0, things.size())], other = things[dice::whole(0, things.size())];
    int kind = dice::whole(0, 12);
    if (kind == 3) return void(play.wait(dice::whole(1, 9)));
    play.hold(one);
    // Holding the first part may have changed the counter, so the target is looked up again before
    // the finger moves there.
    if (kind != 4 && kind != 5 && find(other)) play.moveTo(other);
    if (kind == 0) finger::cancel();
    if (kind == 1) Time::setScale(0);
    if (kind == 2) touch.setEnabled(false);
    // Lets the game run with the disturbance before the finger is lifted.
    if (kind <= 2) play.wait(0.1f);
    play.release();
    // Undone whatever the kind was, so the next move starts from normal time and a working touch.
    Time::setScale(1);
    touch.setEnabled(true);
}

TEST_P(AnyCounter, LosesAndDoublesNothingWhateverIsTouched) {
    // A fixed seed repeats the same moves in each run, so a failure can be reproduced.
    dice::seed(7);
    Play play{stall.play, Level{30}};
    if (!find<StallTouch>()) GTEST_SKIP() << "it has no counter";
    // The level is switched off, so that it cannot end during the many moves.
    find("Level")->setActive(false);
    for (int i = 0; i < 1500; ++i) {
        touchAnything(play, *find<StallTouch>());
        for (auto* stock : World::the().all<DessertTray>()) stock->closePanel();
    }
    // Gives whatever is still moving time to come to rest before positions and sizes are judged.
    play.wait(6);
    EXPECT_LE(World::the().all<Plate>().size(), World::the().all<TrayPlace>().size());
    for (auto* part : World::the().all<CounterPart>()) {
        auto& name = part->object().name();
        EXPECT_FALSE(dynamic_cast<Portion*>(part)) << name << " hangs in the air";
        if (auto* thing = dynamic_cast<Serving*>(part)) {
            // A serving has to be back at its home and evenly scaled; a remaining offset or
            // squeeze means that a movement was broken off.
            EXPECT_LT((thing->object().worldPosition() - thing->home).length(), 0.01f) << name;
            EXPECT_NEAR(thing->object().scale.x, thing->object().scale.y, 0.001f) << name;
        }
        if (auto* utensil = dynamic_cast<Utensil*>(part); utensil && !utensil->wholePictures) {
            // Picture and state must agree: a content child exists exactly when the utensil is not
            // empty.
            EXPECT_EQ(utensil->isEmpty(), !utensil->object().child("content")) << name;
        }
    }
    // Changes the scene with a finger still down. The release then comes when the held object is
    // gone, and must do no harm.
    play.hold(find<Supply>()->object().name());
    scenes::open(stall.play);
    play.wait(0.1f).release();
}

TEST_P(AnyCounter, HasAUseForWhateverCanBeLifted) {
    Play play{stall.play, Level{30}};
    auto parts = World::the().all<CounterPart>();
    for (auto* supply : World::the().all<Supply>()) {
        // Food that is no dish by itself must go somewhere: into something by a tap, or onto a
        // part that takes it by a drop.
        bool isServed = Pantry::foods()[supply->food].dish != "none";
        auto takesIt = [&](CounterPart* part) { return part->takesByDrop(supply->food); };
        EXPECT_TRUE(isServed || !supply->tapsInto().empty() || std::ranges::any_of(parts, takesIt)) << supply->food;
    }
}

// The level runs on while it is open.
TEST_P(AnyCounter, TheRefillPanelCoversNothingOfTheCounter) {
    Play play{stall.play, Level{30}};
    play.wait(12);
    for (auto* tray : World::the().all<DessertTray>()) {
        if (!tray->sells) continue;
        play.tap(tray->object().name()).wait(1);
        ASSERT_TRUE(find("dessert panel"));
        Object& board = *find("dessert panel")->child("board");
        const Rect paper = board.get<Sprite>()->bounds();
        // Probes a grid of 21 by 21 points from edge to edge. At x = 10 and y = 10 it is the
        // centre of the paper; y is negated to get from the sprite's bounds to the board's own
        // space.
        for (int x = 0; x <= 20; ++x)
            for (int y = 0; y <= 20; ++y)
                for (auto& thing :
                     picking::all(board.matrix()({paper.x + paper.w * x / 20, -paper.y - paper.h * y / 20}), 0))
                    EXPECT_TRUE(thing->getAbove<Guest>()) << thing->name();
    }
}
