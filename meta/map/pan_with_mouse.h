#pragma once

#include "engine/draw/sprite.h"

// Moves the world map's camera with the finger, as far as the map reaches on this shape of screen.
class PanWithMouse : public Component {
public:
    Vec2 cameraOffset;  // from the map's middle
    Ref<Sprite> map;    // that of the scene's "Map"
    bool heedsFinger = true;

    static int screenType();  // 1: a tablet, whose order bubbles and small bars have a layout of their own

    // Both take a place in the world, and go as far towards it as the map reaches.
    void glideTo(float x);
    void jumpTo(float x);
    bool sees(const Object& thing) const;  // the thing is on the screen, and not at its edge

    void update() override;

private:
    bool findMap();
    void onMapMoved();
    void determineScreenRatio();
    void followFinger();
    void placeCamera();
    float edge() const;   // of cameraOffset: there the screen ends with the map
    float reach() const;  // of cameraOffset, to each side, for a finger
    Routine glide(float x);

    bool moveMap = false, moveSide = false;  // up and down; sideways
    bool wasDown = false;
    Vec2 dragStart;       // the place on the map that the finger holds
    Vec2 home;            // where the scene puts the camera; the screen's type is measured from there
    Vec2 measuredScreen;  // a window may change its shape
};
