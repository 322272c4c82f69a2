#pragma once

#include "engine/scene/object.h"

enum class AspectType { Width, Height };
inline const Names& namesOf(AspectType) {
    static const Names names{{"Width", 0}, {"Height", 1}};
    return names;
}

// Gives the camera beside it a picture of a fixed shape in the middle of the screen, with black bars around it.
// Canvases keep the whole screen.
class CameraViewportRatioController : public Component {
public:
    AspectType aspectType = AspectType::Width;  // the side of the screen that the picture fills
    float aspectRatioWidth = 2, aspectRatioHeight = 3;

    Rect viewport() const;  // in device pixels; it may reach beyond the screen

    void created() override;
    void update() override;
    void draw(Frame& frame) override;
    static void describe(Type<CameraViewportRatioController>& type);

private:
    float sizeInViewport = 0;  // the camera's, as its scene gave it
};

// Scales its object by how much wider the screen is than the shape that the object was made for.
class TransformScaleAspectRatioController : public Component {
public:
    float aspectRatioWidth = 3, aspectRatioHeight = 4;
    bool updateTransformScale = true, clampScale = false;
    float scaleMin = 0, scaleMax = 1;

    float scaleModifier() const;
    void created() override;
    static void describe(Type<TransformScaleAspectRatioController>& type);
};
