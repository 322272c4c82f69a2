/*
 * Sends a follower across a floor of rectangles and checks its track, where it stops and how often
 * it reports its arrival. Floor and obstacles are given in reference pixels, places in world units
 * of 108 pixels with the origin at {960, 540}.
 */
#include "engine/game.h"
#include "engine/scene/world.h"
#include "engine/walking/path_follower.h"

#include <gtest/gtest.h>

// A room with a wall that hangs from its top at x = 0, and an island to the right of it.
struct Walking : testing::Test {
    WalkableFloor& floor = World::the().add("floor").add<WalkableFloor>();
    PathFollower& walker = add({-3, 2});
    int arrivals = 0;

    Walking() {
        // In world units the room spans -5 to 5 and -4 to 4, and the wall -0.19 to 0.19 from the
        // top down to about -1.5.
        floor.area = {{{420, 108}, {1500, 972}}, {{1700, 108}, {1900, 972}}};
        floor.obstacle = {{{940, 0}, {980, 700}}};
        walker.arrivedEvent.add([this] { ++arrivals; });
    }
    static PathFollower& add(Vec2 place) {
        Object& person = World::the().add("person");
        person.position = place;
        return person.add<PathFollower>();
    }
    std::vector<Vec2> walkTo(Vec2 place) {
        walker.walkTo(place);
        EXPECT_FALSE(walker.isAtEnd());
        std::vector<Vec2> track;
        // Runs 10 s and keeps recording after the arrival, so a second arrival or a late step
        // would show too.
        for (int frame = 0; frame < 300; ++frame) {
            game::frame(1 / 30.f, nullptr);
            track.push_back(walker.object().position);
        }
        return track;
    }
};

TEST_F(Walking, GoesAroundAWallInAFewStraightLinesAndArrivesOnce) {
    EXPECT_LE(floor.way({-3, 2}, {3, 2}).size(), 4);
    auto track = walkTo({3, 2});
    for (Vec2 place : track) EXPECT_FALSE(std::abs(place.x) < 0.2f && place.y > -1.5f) << place.x << " " << place.y;
    EXPECT_EQ(track.back(), (Vec2{3, 2}));
    EXPECT_EQ(arrivals, 1);
}

TEST_F(Walking, ArrivesAtTheNearestPointWhereTheTargetCantBeReached) {
    // Left of the room, on the island, and inside the wall, where the end keeps some distance from
    // the wall's side at -0.19. The walker isn't put back, so each walk starts where the last one
    // ended.
    struct {
        Vec2 target, end;
    } cases[] = {{{-30, 0}, {-5, 0}}, {{8, 1}, {5, 1}}, {{-0.1f, 3}, {-0.45f, 3}}};
    for (auto& one : cases) {
        arrivals = 0;
        EXPECT_FALSE(floor.connects({-3, 2}, one.target));
        EXPECT_LT((walkTo(one.target).back() - one.end).length(), 0.25f);
        EXPECT_EQ(arrivals, 1);
    }
}

TEST_F(Walking, KeepsClearOfWhoStandsInTheWay) {
    // Halfway along the straight line from {-3, 2} to the target, so the walker has to go around.
    add({-3, 0});
    for (Vec2 place : walkTo({-3, -2})) EXPECT_GT((place - Vec2{-3, 0}).length(), 0.45f);
    EXPECT_EQ(arrivals, 1);
}

TEST_F(Walking, StandsWhileItMayNotMove) {
    walker.canMove = false;
    EXPECT_EQ(walkTo({-3, -2}).back(), (Vec2{-3, 2}));
    EXPECT_EQ(arrivals, 0);
}
