#include "devtools/play.h"

#include "devtools/types.h"
#include "engine/core/log.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/scene/scene_file.h"
#include "save/hud/gui_manager.h"

#include <cmath>

Play::Play(const std::string& scene) {
    addAllTypes();
    finger::reset();
    GUIManager::the();
    scenes::open(scene);
    frames(1);
}

void Play::frames(int count) {
    for (int i = 0; i < count; ++i) game::frame(step, stage);
}

Play& Play::wait(Seconds time) {
    frames(static_cast<int>(std::ceil(time / step - 0.01f)));
    return *this;
}

Play& Play::waitUntil(const std::function<bool()>& over, Seconds atMost) {
    for (double end = Time::real() + atMost; !over() && Time::real() < end;) frames(1);
    return *this;
}

Vec2 Play::placeOf(const std::string& name) const {
    if (Object* object = find(name)) return picking::placeOf(*object);
    report("there is no \"" + name + "\" to touch");
    return {-1, -1};
}

Play& Play::hold(const std::string& name) {
    finger::begin(placeOf(name));
    frames(1);
    return *this;
}

Play& Play::moveTo(const std::string& name) {
    Vec2 from = finger::screen(), to = placeOf(name);
    constexpr int steps = 4;
    for (int i = 1; i <= steps; ++i) {
        finger::move(mix(from, to, static_cast<float>(i) / steps));
        frames(1);
    }
    return *this;
}

Play& Play::release() {
    finger::end(finger::screen());
    frames(1);
    return *this;
}

Play& Play::tap(const std::string& name) { return hold(name).release(); }
Play& Play::drag(const std::string& name, const std::string& to) { return hold(name).moveTo(to).release(); }

Play& Play::back() {
    finger::press(Key::back);
    frames(1);
    return *this;
}
