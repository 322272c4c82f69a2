#pragma once

#include "devtools/play.h"
#include "devtools/types.h"
#include "engine/data/files.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/motion/animator.h"
#include "engine/platform/files.h"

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
    // An animator with the states "rest" and "down"; the trigger "gg" leads to the second.
    // From here on the game finds none of its own files.
    static Animator& makeAnimator() {
        std::filesystem::create_directories(files::playerFolder() / "clips");
        files::write(files::playerFolder() / "clips/press.xml", R"(<clips>
            <state name="rest" length="1" loops="true"><next to="down" on="gg"/></state>
            <state name="down" length="1" loops="true"/></clips>)");
        assets::setFolder(files::playerFolder());
        auto& animator = make<Animator>();
        animator.use("press");
        return animator;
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
