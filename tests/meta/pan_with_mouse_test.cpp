/*
 * Pulls the map with a simulated finger and checks where the camera ends up. open() builds a map
 * and a camera in a view of 2000 x 1000 pixels that shows 20 x 10 units, so 100 pixels of finger
 * are one unit of camera, in the opposite direction. Frames must pass between touches, as the
 * camera reacts only within a frame.
 */
#include "meta/map/pan_with_mouse.h"
#include "app/types.h"
#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/platform/services/services.h"
#include "hud/gui_manager.h"

class MapView : public testing::Test {
protected:
    LocalServices phone;
    MapView() { addAllTypes(); }
    // A camera that sees 20 x 10 units, left of the middle of a map.
    void open(Vec2 mapSize, float start = 0) {
        view::resize({2000, 1000});
        World::the().build([&] {
            Object& map = World::the().add("Map");
            map.add<Sprite>().size = mapSize * pixelsPerUnit;
            camera = World::the().add("Main Camera");
            camera->position.x = start;
            camera->add<Camera>().width = 0;
            camera->add<PanWithMouse>();
        });
        frames(2);
    }
    void frames(int count) {
        while (count--) game::frame(0.02);
    }
    // The frames after begin() let the map take hold at the first place before the finger moves.
    void pull(Vec2 from, Vec2 to) {
        finger::begin(from);
        frames(2);
        finger::move(to);
        frames(3);
        finger::end(to);
        frames(2);
    }
    Ref<Object> camera;
};

TEST_F(MapView, EveryShapeOfScreenHasItsReach) {
    // The map's right edge, counted in screens from the left one.
    for (auto [edge, type, reach] :
         {std::tuple{1.56f, 1, 9.f}, {1.45f, 0, 5.4f}, {1.28f, 5, 3.7f}, {1.22f, 4, 2.7f}, {1.15f, 3, 1.9f}}) {
        World::the().clear();
        // Turns the edge into a width: for 1.45 the map is 38 units wide and its edge 19 from the
        // middle, which is 0.95 screens beyond the 0.5 at which the middle lies.
        open({(edge - 0.5f) * 40, 9});
        EXPECT_EQ(PanWithMouse::screenType(), type) << edge;
        // One pull is 18 units, the whole way between the stops even on the widest map, so three
        // surely press against the stop.
        for (int i = 0; i < 3; ++i) pull({1900, 500}, {100, 500});
        EXPECT_NEAR(camera->position.x, reach, 0.001f) << edge;
        for (int i = 0; i < 3; ++i) pull({100, 500}, {1900, 500});
        EXPECT_NEAR(camera->position.x, -reach, 0.001f) << edge;
    }
}

TEST_F(MapView, TheMapStaysUnderTheFinger) {
    open({38, 9}, -2);
    pull({1000, 500}, {900, 700});
    EXPECT_NEAR(camera->position.x, -1, 0.001f);
    // The map is 9 units high and the view 10, so there is nothing to see above or below.
    EXPECT_EQ(camera->position.y, 0);
}

TEST_F(MapView, HighMapsMoveUpAndDown) {
    open({19, 20});
    pull({1000, 500}, {900, 600});
    EXPECT_EQ(camera->position.x, 0);
    EXPECT_NEAR(camera->position.y, 1, 0.001f);
}

TEST_F(MapView, AMapWithoutAPictureCantBeMoved) {
    World::the().add("Map");
    camera = World::the().add("Main Camera");
    camera->add<PanWithMouse>();
    pull({1000, 500}, {800, 500});
    EXPECT_EQ(camera->position, Vec2{});
}

TEST_F(MapView, StandsStillBehindAPanel) {
    open({38, 9});
    GUIManager::the().currentPanel = World::the().add("panel");
    pull({1000, 500}, {800, 500});
    EXPECT_EQ(camera->position.x, 0);
}

TEST_F(MapView, StaysWhereAFingerFindsItAfterAPanel) {
    open({38, 9});
    auto& panel = GUIManager::the().currentPanel;
    finger::begin({400, 500});
    frames(2);
    panel = World::the().add("panel");  // opened by this touch
    finger::end({400, 500});
    frames(2);
    finger::begin({1400, 500});
    frames(2);
    // The finger is still down, 1000 pixels from the earlier touch. Measured from there, the
    // camera would jump by 10 units.
    panel = nullptr;
    frames(2);
    EXPECT_EQ(camera->position.x, 0);
    finger::move({1300, 500});
    frames(2);
    EXPECT_NEAR(camera->position.x, 1, 0.001f) << "and then follows it";
}

TEST_F(MapView, LongScreensStartFurtherRight) {
    open({23, 9}, -4);
    EXPECT_EQ(PanWithMouse::screenType(), 5);
    // No finger was involved: the camera moves from -4 to 1 by itself.
    EXPECT_NEAR(camera->position.x, 1, 0.001f);
}

TEST_F(MapView, AWindowMadeNarrowReachesFurther) {
    open({26, 9});
    view::resize({1200, 1000});
    frames(1);
    for (int i = 0; i < 3; ++i) pull({1100, 500}, {100, 500});
    // The view now shows 12 units, so the camera can go to 13 - 6 = 7, where the map ends. At the
    // old width the stop was 1.9.
    EXPECT_NEAR(camera->position.x, 7, 0.001f);
}
