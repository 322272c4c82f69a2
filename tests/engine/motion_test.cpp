/*
 * Drives tweens by hand, one frame after another, and looks at the things they move. frame()
 * stands in for the game loop with steps of 0.1 seconds, so a tween of one second takes ten
 * frames. The world and the clock are shared by the tests; each test therefore adds things of its
 * own, and one that stops the clock must start it again.
 */
#include "engine/motion/tween.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

// The clock goes first so that both updates work with the new time. sweep() comes last, when world
// and tweens have had their turn.
static void frame(double time = 0.1) {
    Time::advance(time);
    World::the().update();
    motion::update();
    World::the().sweep();
}
static void frames(int count) {
    for (int i = 0; i < count; ++i) frame();
}
static void expectNear(Vec2 a, Vec2 b) {
    EXPECT_NEAR(a.x, b.x, 1e-3f);
    EXPECT_NEAR(a.y, b.y, 1e-3f);
}

TEST(Ease, EveryOneGoesFromStartToEnd) {
    for (auto& [name, number] : namesOf(Ease{})) {
        auto ease = static_cast<Ease>(number);
        EXPECT_NEAR(eased(ease, 0), 0, 1e-3) << name;
        EXPECT_NEAR(eased(ease, 1), 1, 1e-3) << name;
        // Eases that begin with "out" are past the middle at half time; the two that swing beyond
        // the end are held to the other checks only. "inOut" names begin with "in" and aren't
        // meant here.
        bool gentleEnd = name.starts_with("out") && name != "outElastic" && name != "outBack";
        if (gentleEnd) {
            EXPECT_GT(eased(ease, 0.5f), 0.5f) << name;
        }
    }
    EXPECT_GT(eased(Ease::outBack, 0.7f), 1);
    EXPECT_EQ(valueType<Ease>().print(std::make_unique<Ease>(Ease::inOutBounce).get()), "inOutBounce");
}

TEST(Tweens, GoFromTheirStartToTheirEndThenCall) {
    auto& pot = World::the().add("pot");
    int calls = 0;
    motion::move(pot, {10, 4}, 1).ease(Ease::linear).delay(0.5f).then([&] { ++calls; });
    frames(4);
    pot.position = {2, 0};  // it begins where the thing is by then
    frames(6);
    // Ten frames are one second, of which the delay took half. So half of the way from {2, 0} to
    // {10, 4} is done: x is 2 + 4 = 6 and y is 2.
    expectNear(pot.position, {2 + 8 * 0.5f, 2});
    frames(5);
    EXPECT_EQ(pot.position, (Vec2{10, 4}));
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(motion::isMoving(pot));
    frames(2);
    EXPECT_EQ(calls, 1);
}

TEST(Tweens, OfNoLengthStillArriveAndCallInTheSameFrame) {
    auto& guest = World::the().add("guest");
    // An inactive thing must be moved all the same. No jumps, no length and a loop of no length
    // must neither divide by zero nor go round for ever.
    guest.setActive(false);
    bool called = false;
    motion::jumpWorld(guest, {3, 1}, 0.5f, 0, 0).then([&] { called = true; });
    motion::scale(guest, {2, 2}, 0).loop();
    frame();
    EXPECT_EQ(guest.position, (Vec2{3, 1}));
    EXPECT_EQ(guest.scale, (Vec2{2, 2}));
    EXPECT_TRUE(called);
}

TEST(Tweens, DieWithTheirTarget) {
    auto& pot = World::the().add("pot");
    // Neither the step nor the end may be called once the target is destroyed, and the tween must
    // count as ended even before the next frame.
    auto fade = motion::count(pot, 0, 1, 1, [](float) { FAIL(); }).then([] { FAIL(); });
    pot.destroy();
    EXPECT_FALSE(fade.isRunning());
    frames(12);
}

TEST(Tweens, OnlyThoseInRealTimeGoOnDuringAPause) {
    auto& panel = World::the().add("panel");
    motion::scale(panel, {2, 2}, 1).inRealTime();
    motion::rotate(panel, 90, 1);
    frames(2);
    // Two of the ten frames are done here. The scale finishes during the ten paused frames, while
    // the rotation still needs its other eight once the clock runs again.
    Time::setScale(0);
    float turned = panel.rotation;
    frames(10);
    EXPECT_EQ(panel.scale, (Vec2{2, 2}));
    EXPECT_EQ(panel.rotation, turned);
    Time::setScale(1);
    frames(8);
    EXPECT_EQ(panel.rotation, 90);
}

TEST(Tweens, ASecondDelayedOneLeavesTheFirstAlone) {
    auto& text = World::the().add("text");
    text.scale = {0, 0};
    motion::scale(text, {1, 1}, 0.5f);
    // Both change the same field, but this one waits for 1.5 seconds. The first is done after 5
    // frames, the second after 1.5 + 0.5 seconds, which is frame 20.
    motion::scale(text, {0, 0}, 0.5f).delay(1.5f);
    frames(5);
    EXPECT_EQ(text.scale, (Vec2{1, 1}));
    frames(15);
    EXPECT_EQ(text.scale, (Vec2{0, 0}));
}

struct Walker : Component {
    Tween tween;
    int arrived = 0;
    Routine walk() {
        co_await finished(tween);
        ++arrived;
    }
};

TEST(Tweens, WaitingForOneEndsHoweverItEnds) {
    enum { arrives, killed, killedByField, killedByTarget, finishedEarly, targetDies };
    for (int how : {arrives, killed, killedByField, killedByTarget, finishedEarly, targetDies}) {
        auto& guest = World::the().add("guest");
        auto& driver = World::the().add("driver").add<Walker>();
        driver.tween = motion::move(guest, {5, 0}, 0.5f);
        driver.start(driver.walk());
        frames(2);
        EXPECT_EQ(driver.arrived, 0);
        // Two of five frames are done. A killed tween must leave the guest right here, while one
        // that arrives or is finished early puts it at 5.
        float x = guest.position.x;
        if (how == killed) driver.tween.kill();
        if (how == killedByField) motion::kill(guest, &guest.position);
        if (how == killedByTarget) motion::kill(guest);
        if (how == finishedEarly) driver.tween.finish();
        if (how == arrives) frames(3);
        if (how == finishedEarly || how == arrives) x = 5;
        EXPECT_EQ(guest.position.x, x) << how;
        if (how == targetDies) guest.destroy();
        // Gives the waiting routine a frame in which to go on after the tween has ended.
        frame();
        EXPECT_EQ(driver.arrived, 1) << how;
    }
}

TEST(Tweens, LoopThereAndBack) {
    auto& arrow = World::the().add("arrow");
    // Four legs of 5 frames each: up, back, up, back. An even number ends at the start, after
    // frame 20.
    motion::move(arrow, {0, 1}, 0.5f).loop(4);
    frames(5);
    expectNear(arrow.position, {0, 1});
    frames(5);
    expectNear(arrow.position, {0, 0});
    frames(10);
    expectNear(arrow.position, {0, 0});
    EXPECT_FALSE(motion::isMoving(arrow));
}

TEST(Tweens, JumpsTouchTheGroundInBetween) {
    auto& guest = World::the().add("guest");
    motion::jumpWorld(guest, {4, 0}, 0.5f, 2, 0.8f);
    std::vector<float> heights;
    for (int i = 0; i < 8; ++i) {
        frame();
        heights.push_back(std::round(guest.position.y * 1000) / 1000);
    }
    // Each of the two jumps takes 4 frames. On a parabola of height 0.5, a quarter of the way
    // gives 4 * 0.5 * 0.25 * 0.75 = 0.375, the middle 0.5 and the end 0.
    EXPECT_EQ(heights, (std::vector<float>{0.375f, 0.5f, 0.375f, 0, 0.375f, 0.5f, 0.375f, 0}));
    EXPECT_EQ(guest.position, (Vec2{4, 0}));
}

TEST(Tweens, PunchedThingsAlwaysComeHome) {
    auto& wallet = World::the().add("wallet");
    for (int coin = 0; coin < 6; ++coin) {
        // Each punch starts while the earlier ones still swing. If it took the scale of that
        // moment for its home, the wallet would drift away from {1, 1} coin by coin.
        motion::punch(wallet, wallet.scale, {0.2f, -0.2f}, 0.5f, 2);
        frame(0.05);
        EXPECT_NE(wallet.scale, (Vec2{1, 1}));
    }
    motion::kill(wallet);
    EXPECT_EQ(wallet.scale, (Vec2{1, 1}));

    // and a walk goes on below
    motion::punch(wallet, wallet.position, {0, 1}, 0.3f, 1);
    motion::move(wallet, {10, 0}, 0.5f);
    frame();
    EXPECT_GT(wallet.position.y, 0.5f);
    frames(4);
    EXPECT_EQ(wallet.position, (Vec2{10, 0}));
}

TEST(Tweens, CallbacksMayStartAndKillOthers) {
    auto& pot = World::the().add("pot");
    int rounds = 0;
    std::function<void()> again = [&] {
        // Kills the other rotations that were started together with the caller, while the tweens
        // are being updated. So one callback of each twenty gets through and the rounds stop at
        // exactly 50.
        motion::kill(pot);
        if (++rounds < 50)
            for (int i = 0; i < 20; ++i) motion::rotate(pot, i, 0).then(again);
    };
    again();
    frames(60);
    EXPECT_EQ(rounds, 50);
    EXPECT_FALSE(motion::isMoving(pot));
}
