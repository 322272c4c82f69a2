/*
 * Fits the world to screens of other shapes. One component keeps a picture of fixed shape,
 * enlarging what the camera sees and painting bars over the rest; the other scales its object
 * once, when created. Both start from the size of the screen and a wanted ratio of width to
 * height.
 */
#include "foundation/spare/sprites/screen_fit.h"

#include "engine/draw/view.h"

Rect CameraViewportRatioController::viewport() const {
    const Vec2 screen = view::screen(), shape{aspectRatioWidth, aspectRatioHeight};
    // One side fills the screen and the other follows. A 2 to 3 shape by Width on 1080 x 1920
    // gives 1080 x 1620, with 150 pixels left above and below.
    const Vec2 size = shape * (aspectType == AspectType::Width ? screen.x / shape.x : screen.y / shape.y);
    return {(screen.x - size.x) / 2, (screen.y - size.y) / 2, size.x, size.y};
}

void CameraViewportRatioController::created() {
    // Must be kept before update changes it, as each frame reckons from this size and not from the
    // last result.
    if (auto* camera = object().get<Camera>()) sizeInViewport = camera->size;
    update();
}

// In every frame, for a window can change its shape.
void CameraViewportRatioController::update() {
    auto* camera = object().get<Camera>();
    if (!camera) return;
    // The size belongs to the viewport, so the whole screen needs more: 1920 / 1620 makes 5 into
    // about 5.93.
    camera->size = sizeInViewport * view::screen().y / viewport().h;
    camera->width = 0;
}

void CameraViewportRatioController::draw(Frame& frame) {
    const Vec2 screen = view::screen();
    const Rect seen = viewport();
    constexpr int onTop = 1 << 20;
    frame.sort(Layer::dragged, onTop);  // the last layer of the world
    for (Rect bar : {Rect{0, 0, seen.x, screen.y}, Rect{seen.x + seen.w, 0, seen.x, screen.y},
                     Rect{0, 0, screen.x, seen.y}, Rect{0, seen.y + seen.h, screen.x, seen.y}}) {
        // A picture that reaches beyond the screen gives bars of negative size, and one that just
        // fills it gives bars of zero.
        if (bar.w <= 0 || bar.h <= 0) continue;
        // The bars are reckoned in device pixels, so both corners go back through the frame's
        // matrix before they are drawn.
        const Vec2 corner = frame.matrix().back({bar.x, bar.y});
        const Vec2 size = frame.matrix().back({bar.x + bar.w, bar.y + bar.h}) - corner;
        frame.picture(Frame::none, {}, {corner.x, corner.y, size.x, size.y}, {0, 0, 0});
    }
}

void CameraViewportRatioController::describe(Type<CameraViewportRatioController>& type) {
    type.field("aspectType", &CameraViewportRatioController::aspectType,
               "the side of the screen that the picture fills")
        .field("aspectRatioWidth", &CameraViewportRatioController::aspectRatioWidth)
        .field("aspectRatioHeight", &CameraViewportRatioController::aspectRatioHeight);
}

float TransformScaleAspectRatioController::scaleModifier() const {
    // Below 1 on narrower screens: 1080 x 1920 is 0.5625, and divided by 3 / 4 that gives 0.75.
    return view::screen().x / view::screen().y / (aspectRatioWidth / aspectRatioHeight);
}

void TransformScaleAspectRatioController::created() {
    if (!updateTransformScale) return;
    Vec2& scale = object().scale;
    scale *= scaleModifier();
    // Limits the finished scale, not the modifier: a scale of 2 times 0.75 is 1.5, which a
    // scaleMax of 1 cuts to 1.
    if (clampScale) scale = {std::clamp(scale.x, scaleMin, scaleMax), std::clamp(scale.y, scaleMin, scaleMax)};
}

void TransformScaleAspectRatioController::describe(Type<TransformScaleAspectRatioController>& type) {
    using Self = TransformScaleAspectRatioController;
    type.field("aspectRatioWidth", &Self::aspectRatioWidth)
        .field("aspectRatioHeight", &Self::aspectRatioHeight)
        .field("updateTransformScale", &Self::updateTransformScale)
        .field("clampScale", &Self::clampScale)
        .field("scaleMin", &Self::scaleMin)
        .field("scaleMax", &Self::scaleMax);
}
