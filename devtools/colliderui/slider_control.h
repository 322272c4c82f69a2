#pragma once

#include "devtools/colliderui/space.h"

namespace colliderui {

// A slider in the world: a thumb that follows the pointer along a bar.
class SliderControl : public Component {
public:
    Event<SliderControl&> sliderDragStartedEvent, sliderDraggingEvent, sliderDragEndedEvent;

    std::string renderCameraTag = CameraHelper::mainTag;
    Ref<RayCamera> renderCamera;  // none: found by the tag
    Ref<BoxCollider> sliderThumb, sliderBar;
    Ref<Object> progressBar;  // its x scale is the ratio; may be missing
    float valueMin = 0, valueMax = 1;
    bool canDrag = true;

    float progressRatio() const { return ratio; }
    void setProgressRatio(float value);  // kept between 0 and 1
    float selectedValue() const { return mix(valueMin, valueMax, ratio); }
    void setSelectedValue(float value);
    float sliderBarLeftEdge() const { return sliderBar ? sliderBar->bounds().min.x : 0; }
    float sliderBarWidth() const { return sliderBar ? sliderBar->bounds().size().x : 0; }
    void updateProgressDisplay();
    void processSliderInput();

    void created() override;
    void started() override { updateProgressDisplay(); }
    void update() override { processSliderInput(); }
    static void describe(Type<SliderControl>& type);

private:
    float ratio = 0;
    bool isDragging = false;
};

}  // namespace colliderui
