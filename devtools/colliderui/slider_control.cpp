/*
 * Keeps a ratio from 0 to 1 and shows it as the thumb's place and the progress bar's width. A
 * press on the thumb or bar starts a drag, which then follows the pointer wherever it goes until
 * release. Both input and code set the ratio through setProgressRatio, which also refreshes the
 * display.
 */
#include "devtools/colliderui/slider_control.h"

namespace colliderui {

void SliderControl::created() {
    if (!renderCamera) renderCamera = CameraHelper::cameraOfTaggedObject(renderCameraTag);
}

void SliderControl::setProgressRatio(float value) {
    ratio = std::clamp(value, 0.f, 1.f);
    updateProgressDisplay();
}

void SliderControl::setSelectedValue(float value) {
    // Equal limits would divide by zero, so the ratio then stays. Limits may run downwards: from
    // 10 to 0, a value of 2.5 gives 0.75.
    if (valueMin != valueMax) setProgressRatio((value - valueMin) / (valueMax - valueMin));
}

void SliderControl::updateProgressDisplay() {
    if (progressBar) progressBar->scale.x = ratio;
    if (!sliderThumb) return;
    Object& thumb = sliderThumb->object();
    // A bar from -2 with a width of 4 puts the thumb at -1 for a ratio of 0.25.
    thumb.setWorldPosition({sliderBarLeftEdge() + sliderBarWidth() * ratio, thumb.worldPosition().y});
}

void SliderControl::processSliderInput() {
    if (!canDrag || !renderCamera) return;
    if (auto* hit = pointer::wentDown() ? pointer::hit(renderCamera.get()) : nullptr;
        hit && (sliderThumb == hit || sliderBar == hit)) {
        isDragging = true;
        sliderDragStartedEvent(*this);
    }
    if (!isDragging) return;
    if (pointer::isHeld()) {
        // The depth counts from the camera, so this reads the pointer on the world's plane z = 0:
        // a camera at z = -10 needs a depth of 10.
        float x = renderCamera->screenToWorldPoint(finger::screen(), -worldPosition(renderCamera->object()).z).x;
        if (sliderBarWidth() > 0) setProgressRatio((x - sliderBarLeftEdge()) / sliderBarWidth());
        sliderDraggingEvent(*this);
    }
    if (pointer::cameUp()) {
        isDragging = false;
        sliderDragEndedEvent(*this);
    }
}

void SliderControl::describe(Type<SliderControl>& type) {
    using This = SliderControl;
    type.field("renderCameraTag", &This::renderCameraTag)
        .field("renderCamera", &This::renderCamera)
        .field("sliderThumb", &This::sliderThumb)
        .field("sliderBar", &This::sliderBar)
        .field("progressBar", &This::progressBar)
        .field("valueMin", &This::valueMin)
        .field("valueMax", &This::valueMax)
        .field("canDrag", &This::canDrag)
        .field("progressRatio", &This::ratio);
}

}  // namespace colliderui
