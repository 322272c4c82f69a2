#pragma once

#include "engine/draw/frame.h"
#include "engine/scene/object.h"

// Where the world and the canvases lie on the screen. The screen counts device pixels from its top left.
namespace view {
void resize(Vec2 devicePixels);
Vec2 screen();

Vec2 toScreen(Vec2 world);
Vec2 toWorld(Vec2 screen);
float unit();       // device pixels in a world unit
float pixel();      // device pixels in a pixel of the reference screen
Vec2 canvasSize();  // what canvases show: 1920 x 1080 or more, never less

// Puts all canvases and anchored things where the camera and the screen want them. Once a frame, before drawing.
void settle();
}  // namespace view

// Looks at the world from its object's place. Other shapes of screen show more of the street, never less.
class Camera : public Component {
public:
    float size = 5;                      // half the height it shows, in world units
    float width = 1920 / pixelsPerUnit;  // shown at least; 0: whatever the screen has

    static Camera* main();
    void enabled() override;
    void disabled() override;
    static void describe(Type<Camera>& type);
};

// All below it stands on the screen, not in the world, measured in pixels of the reference screen from its middle.
class Canvas : public Component {
public:
    Layer layer = Layer::hud;  // of all below it that names none
    int order = 0;

    void draw(Frame& frame) override;
    void enabled() override;
    void disabled() override;
    static void describe(Type<Canvas>& type);
};

// Keeps its object's distance to an edge of the screen on wider and higher screens. Its own parts can move freely;
// to move the object itself, put it into an anchored one.
class Anchor : public Component {
public:
    Vec2 side;  // 1 1: the upper right corner, -1 0: the left edge

    void enabled() override;
    void disabled() override;
    void apply();
    static void describe(Type<Anchor>& type);

private:
    Vec2 shift;
};
