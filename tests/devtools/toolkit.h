#pragma once

#include "devtools/play.h"
#include "devtools/types.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"

// A scene that may hold the toolkits' components, and a hand that touches places in the world.
struct Toolkit : testing::Test {
    explicit Toolkit(const std::string& scene = "demos/ColliderKit") : play(withTypes(scene)) {}
    Play play;

    static const std::string& withTypes(const std::string& scene) {
        addToolkitTypes();
        return scene;
    }
    static void frames(int count = 1) {
        for (int i = 0; i < count; ++i) game::frame(1 / 30.0);
    }
    // One frame of finger 0, or of a further one.
    static void touch(Touch::Phase phase, Vec2 world, int number = 0) {
        finger::feed(
            {number ? WindowEvent::alsoTouched : WindowEvent::touched, {phase, view::toScreen(world), 0, number}});
        frames();
    }
    // Down at the first place and up at the last, a frame for each.
    static void stroke(const std::vector<Vec2>& way) {
        for (auto& place : way) touch(&place == &way.front() ? Touch::begin : Touch::move, place);
        touch(Touch::end, way.back());
    }
    template <class T>
    static T& make(const std::string& name = "thing", Vec2 place = {}, Object* parent = nullptr) {
        Object& object = World::the().add(name, parent);
        object.position = place;
        return object.add<T>();
    }
};

#define EXPECT_AT(place, X, Y) \
    EXPECT_LT((Vec2{(place).x, (place).y} - Vec2{X, Y}).length(), 0.02f) << (place).x << " " << (place).y
