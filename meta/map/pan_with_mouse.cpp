#include "meta/map/pan_with_mouse.h"

#include "engine/core/numbers.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/scene/world.h"
#include "engine/ui/touch.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"

int PanWithMouse::screenType() { return GameDataPlayerPrefs::getInt("IpadScreen", 0); }

// How far the map reaches past the screen, counted in screens, tells what kind of screen it is.
void PanWithMouse::determineScreenRatio() {
    Rect area = map->bounds();
    Vec2 corner = view::toScreen(map->object().matrix()(Vec2{area.x + area.w, -area.y} / pixelsPerUnit));
    float x = corner.x / view::screen().x, y = 1 - corner.y / view::screen().y;
    float x10 = roundHalfEven(x * 10) / 10.f, y10 = roundHalfEven(y * 10) / 10.f;

    auto store = [](int type) { GameDataPlayerPrefs::setInt("IpadScreen", type); };
    if (y10 <= 1 && x10 > 1) {
        moveSide = true;
        store(x10 > 1.5f ? 1 : x <= 1.2f ? 3 : x <= 1.25f ? 4 : x <= 1.3f ? 5 : 0);
    } else if (y10 > 1 && x10 <= 1) {
        moveMap = true;
    }
    if (!moveMap && !moveSide) store(2);
}

void PanWithMouse::onMapMoved() {
    determineScreenRatio();
    cameraOffset = object().worldPosition() - map->object().worldPosition();
    cameraOffset.x = std::clamp(cameraOffset.x, -edge(), edge());
}

float PanWithMouse::edge() const {
    return std::max(map->bounds().w / 2 / pixelsPerUnit - view::screen().x / view::unit() / 2, 0.f);
}

float PanWithMouse::reach() const {
    if (moveMap) return 2.7f;
    auto wanted = [] {
        switch (screenType()) {
        case 1: return 9.f;
        case 3: return 1.9f;
        case 4: return 2.7f;
        case 5: return 3.7f;
        default: return 5.4f;
        }
    };
    return std::min(wanted(), edge());
}

void PanWithMouse::glideTo(float x) {
    stopRoutines();
    start(glide(x));
}

Routine PanWithMouse::glide(float x) {
    co_await until([this] { return static_cast<bool>(map); });
    float target = std::clamp(x - map->object().worldPosition().x, -edge(), edge());
    while (cameraOffset.x != target) {
        float way = target - cameraOffset.x;
        float step = std::clamp(std::abs(way), 3.5f, 10.f) * Time::delta();
        cameraOffset.x = std::abs(way) <= step + 0.05f ? target : cameraOffset.x + std::copysign(step, way);
        co_await nextFrame();
    }
}

bool PanWithMouse::sees(const Object& thing) const {
    float x = picking::placeOf(thing).x / view::screen().x;
    return x > 0.1f && x < 0.9f;
}

void PanWithMouse::update() {
    if (!map) {
        if (auto* found = find("Map")) map = found->get<Sprite>();
        if (!map) return;
        onMapMoved();
    }
    if (GUIManager::the().panelOpened() || moveMap == moveSide) return;

    bool isDown = finger::isDown();
    if (isDown && !wasDown) {
        pulls = !ui::raycast(finger::screen());
        if (pulls) stopRoutines();
        dragStart = finger::world();
    } else if (isDown && pulls) {
        float Vec2::*way = moveSide ? &Vec2::x : &Vec2::y;
        cameraOffset.*way = std::clamp(cameraOffset.*way + (dragStart - finger::world()).*way, -reach(), reach());
    }
    wasDown = isDown;
    object().setWorldPosition(map->object().worldPosition() + cameraOffset);
}
