/*
 * Moves the camera over the map, sideways or up and down, whichever way the map is larger than the
 * screen. Everything works through cameraOffset: a drag, a glide or a jump changes it, and
 * placeCamera() limits it and moves the camera. update() first finds the map and measures the
 * screen again when its size changes; only then do the limits hold.
 */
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

// The number that the save keeps for a screen. `reach`: where the map ends on the right, in widths of that screen.
static int classOfScreen(float reach) {
    // The order matters, as each test takes what the ones before left over: 1.6 gives 1, 1.22
    // gives 4, and 1.4 passes them all and gives 0.
    if (roundHalfEven(reach * 10) > 15) return 1;
    if (reach <= 1.2f) return 3;
    if (reach <= 1.25f) return 4;
    return reach <= 1.3f ? 5 : 0;
}

// How far the map reaches past the screen, counted in screens, tells what kind of screen it is.
void PanWithMouse::determineScreenRatio() {
    measuredScreen = view::screen();
    moveMap = moveSide = false;
    Rect area = map->bounds();
    Vec2 corner = view::toScreen(map->object().matrix()(Vec2{area.x + area.w, -area.y} / pixelsPerUnit));
    float x = corner.x / view::screen().x, y = 1 - corner.y / view::screen().y;
    // Rounded to tenths, so a map that sticks out by a hair counts as fitting: 1.04 becomes 1.
    float x10 = roundHalfEven(x * 10) / 10.f, y10 = roundHalfEven(y * 10) / 10.f;

    auto store = [](int type) { GameDataPlayerPrefs::setInt("IpadScreen", type); };
    // At most one of the two flags is set. If the map is larger both ways or neither way, both
    // stay false and the finger moves nothing.
    if (y10 <= 1 && x10 > 1) {
        moveSide = true;
        store(classOfScreen(x));
    } else if (y10 > 1 && x10 <= 1) {
        moveMap = true;
    }
    if (!moveMap && !moveSide) store(2);
}

// Tried again each frame until the map is there; the first success measures the screen and places
// the camera.
bool PanWithMouse::findMap() {
    if (map) return true;
    if (auto* found = find("Map")) map = found->get<Sprite>();
    if (map) onMapMoved();
    return static_cast<bool>(map);
}

void PanWithMouse::onMapMoved() {
    home = object().worldPosition();
    // Before screenType() is read below, since this is what stores it.
    determineScreenRatio();
    cameraOffset = home - map->object().worldPosition();
    if (screenType() >= 3) cameraOffset.x += 5;
    placeCamera();
}

float PanWithMouse::edge() const {
    // Half the map less half the screen, in world units: 12 and 9 leave 3 to each side. A map
    // narrower than the screen gives 0, so the camera stays in the middle.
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
    // The wanted reach is fixed for each type of screen, but the map's end comes first.
    return std::min(wanted(), edge());
}

void PanWithMouse::glideTo(float x) {
    // Ends a glide still under way, or two would pull at cameraOffset at once.
    stopRoutines();
    start(glide(x));
}

void PanWithMouse::jumpTo(float x) {
    if (!findMap()) return;
    cameraOffset.x = std::clamp(x - map->object().worldPosition().x, -reach(), reach());
    placeCamera();
}

Routine PanWithMouse::glide(float x) {
    // A glide may be asked for before update() has found the map.
    co_await until([this] { return static_cast<bool>(map); });
    for (;;) {
        float target = std::clamp(x - map->object().worldPosition().x, -edge(), edge());
        if (cameraOffset.x == target) co_return;
        float way = target - cameraOffset.x;
        // The speed follows the distance left, between 3.5 and 10 units a second: 20 units away it
        // is 10, at 6 it is 6, and for the last 3.5 it stays at 3.5 so that the glide comes to an
        // end.
        float step = std::clamp(std::abs(way), 3.5f, 10.f) * Time::delta();
        // The last bit is set to the target exactly, which the comparison above needs to end the
        // loop.
        cameraOffset.x = std::abs(way) <= step + 0.05f ? target : cameraOffset.x + std::copysign(step, way);
        co_await nextFrame();
    }
}

bool PanWithMouse::sees(const Object& thing) const {
    float x = picking::placeOf(thing).x / view::screen().x;
    return x > 0.1f && x < 0.9f;
}

// The finger takes hold of the map itself, not of a message or a button above it.
void PanWithMouse::followFinger() {
    // Only the beginning of a hold is checked against the interface; a drag already under way goes
    // on across a button.
    bool isDown = finger::isDown() && (wasDown || !ui::raycast(finger::screen()));
    if (isDown && !wasDown) {
        dragStart = finger::world();
    } else if (isDown && finger::world() != dragStart) {
        float Vec2::*way = moveSide ? &Vec2::x : &Vec2::y;
        // The camera moves against the finger, which brings the held place back under it. So
        // dragStart stays the same for the whole drag.
        cameraOffset.*way = std::clamp(cameraOffset.*way + (dragStart - finger::world()).*way, -reach(), reach());
        // The finger wins over a glide.
        stopRoutines();
    }
    wasDown = isDown;
}

void PanWithMouse::placeCamera() {
    cameraOffset.x = std::clamp(cameraOffset.x, -edge(), edge());
    object().setWorldPosition(map->object().worldPosition() + cameraOffset);
}

void PanWithMouse::update() {
    if (!findMap()) return;
    if (view::screen() != measuredScreen) {
        // The measuring depends on where the camera stands, so it has to go back to its first
        // place before that.
        object().setWorldPosition(home);
        determineScreenRatio();
        placeCamera();
    }
    const bool isFree = !GUIManager::the().panelOpened() && moveMap != moveSide;
    if (isFree && heedsFinger)
        followFinger();
    else
        wasDown = false;  // a finger that is down when the map is free again takes hold of it anew
    // A glide changes only the offset; this is where the camera follows it. With a panel open it
    // stays where it is.
    if (isFree) placeCamera();
}
