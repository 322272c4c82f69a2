#pragma once

#include "engine/draw/sprite.h"

// Moves the world map's camera with the finger, as far as the map reaches on this shape of screen.
class PanWithMouse : public Component {
public:
    Vec2 cameraOffset;  // from the map's middle; also for whoever wants to show a place on the map
    Ref<Sprite> map;    // that of the scene's "Map"

    static int screenType();  // 1: a tablet, whose order bubbles and small bars have a layout of their own

    void glideTo(float x);                 // in the world, as far as the map reaches
    bool sees(const Object& thing) const;  // it is not at the edge of the screen

    void update() override;

private:
    void onMapMoved();
    void determineScreenRatio();
    float edge() const;   // of cameraOffset: there the screen ends with the map
    float reach() const;  // of cameraOffset, to each side, for a finger
    Routine glide(float x);

    bool moveMap = false, moveSide = false;  // up and down; sideways
    bool wasDown = false, pulls = false;
    Vec2 dragStart;  // the place on the map that the finger holds
};
