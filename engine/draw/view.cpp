/*
 * Works out where the world lies on the screen, from the screen's size and the camera enabled
 * last, and keeps canvases and anchored objects in place on it. Components enter the lists here
 * when enabled and leave them when disabled. A new size takes effect on them with the next
 * settle(), which places canvases first and anchors after them.
 */
#include "engine/draw/view.h"

#include "engine/scene/world.h"

#include <algorithm>

static Vec2 size{1920, 1080};
static std::vector<Camera*> cameras;
static std::vector<Canvas*> canvases;
static std::vector<Anchor*> anchors;

namespace view {
// At least 1, so that no size of the window makes a scale 0, by which toWorld() and settle() would
// divide.
void resize(Vec2 devicePixels) { size = {std::max(devicePixels.x, 1.f), std::max(devicePixels.y, 1.f)}; }
Vec2 screen() { return size; }

static Vec2 middle() {
    auto* camera = Camera::main();
    return camera ? camera->object().worldPosition() : Vec2{};
}

float unit() {
    auto* camera = Camera::main();
    if (!camera) return pixel() * pixelsPerUnit;
    float byHeight = size.y / (2 * camera->size);
    // The smaller scale wins, so that both height and width are in view: on 1080 x 1920 with size
    // 5 and width 20, the height gives 192, the width 54, and 54 is used.
    return camera->width > 0 ? std::min(byHeight, size.x / camera->width) : byHeight;
}

float pixel() { return std::min(size.x / 1920, size.y / 1080); }
Vec2 canvasSize() { return size / pixel(); }

Vec2 toScreen(Vec2 world) {
    Vec2 off = (world - middle()) * unit();
    return {size.x / 2 + off.x, size.y / 2 - off.y};
}

Vec2 toWorld(Vec2 screen) {
    Vec2 off = Vec2{screen.x - size.x / 2, size.y / 2 - screen.y} / unit();
    return middle() + off;
}

void settle() {
    for (auto* canvas : canvases) {
        canvas->object().position = middle();
        // Undoes the camera's zoom: one unit below a canvas covers pixel() device pixels, whatever
        // the camera shows.
        canvas->object().scale = Vec2{1, 1} * (pixel() / unit());
    }
    for (auto* anchor : anchors) anchor->apply();
}
}  // namespace view

Camera* Camera::main() { return cameras.empty() ? nullptr : cameras.back(); }
void Camera::enabled() { cameras.push_back(this); }
void Camera::disabled() { std::erase(cameras, this); }

void Camera::describe(Type<Camera>& type) {
    type.field("size", &Camera::size, "half the height it shows, in world units")
        .field("width", &Camera::width, "world units shown at least across; 0: whatever the screen has");
}

void Canvas::enabled() {
    canvases.push_back(this);
    view::settle();
}
void Canvas::disabled() { std::erase(canvases, this); }
void Canvas::draw(Frame& frame) { frame.sort(layer, order); }
void Canvas::describe(Type<Canvas>& type) {
    type.inPixels()
        .field("layer", &Canvas::layer, "of all below it that names none")
        .field("order", &Canvas::order, "within the layer");
}

void Anchor::enabled() { anchors.push_back(this); }
void Anchor::disabled() {
    std::erase(anchors, this);
    object().position -= std::exchange(shift, {});
}

void Anchor::apply() {
    Vec2 more = (view::canvasSize() - Vec2{1920, 1080}) / 2 * side * object().pixel();
    // Adds just the change since the last call, so that calls don't add up. On 2400 x 1080 with
    // side 1 0, half of the 480 extra pixels makes 240; a second call adds 0.
    object().position += more - std::exchange(shift, more);
}

void Anchor::describe(Type<Anchor>& type) {
    type.field("side", &Anchor::side, "1 1: the upper right corner, -1 0: the left edge");
}
