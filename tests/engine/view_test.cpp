/*
 * Resizes the view to four screens of different shapes and checks that the reference area stays
 * visible, that the two conversions undo each other and that an anchored object keeps its distance
 * from its corner.
 */
#include "engine/draw/view.h"
#include "engine/scene/world.h"

#include <gtest/gtest.h>

TEST(View, OtherScreensShowMoreNeverLess) {
    World::the().clear();
    auto& camera = World::the().add("camera");
    camera.add<Camera>();
    auto& canvas = World::the().add("canvas");
    canvas.add<Canvas>();
    auto& corner = World::the().add("corner", &canvas);
    // Half the reference screen is 960 by 540, which leaves 60 and 40 to the corner.
    corner.position = {900, 500};
    corner.add<Anchor>().side = {1, 1};

    for (Vec2 screen : {Vec2{1920, 1080}, {1024, 768}, {2560, 1080}, {640, 360}}) {
        view::resize(screen);
        view::settle();
        // The upper right corner of the reference area. Screen y counts downwards, so a negative
        // one would be cut off at the top.
        Vec2 edge = view::toScreen({1920 / 2 / pixelsPerUnit, 5});
        EXPECT_LE(edge.x, screen.x + 0.1) << screen.x;
        EXPECT_GE(edge.y, -0.1) << screen.x;
        Vec2 back = view::toWorld(view::toScreen({3, -2}));
        EXPECT_NEAR(back.x, 3, 1e-3);
        EXPECT_NEAR(back.y, -2, 1e-3);
        // 60 and 40 reference pixels from the upper right corner, on every screen
        Vec2 place = view::toScreen(corner.worldPosition());
        EXPECT_NEAR((screen.x - place.x) / view::pixel(), 60, 0.1);
        EXPECT_NEAR(place.y / view::pixel(), 40, 0.1);
    }
}
