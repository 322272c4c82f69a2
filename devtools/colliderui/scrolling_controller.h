#pragma once

#include "devtools/colliderui/space.h"

namespace colliderui {

enum class ScrollDirectionType { Horizontal, Vertical, Both };
inline const Names& namesOf(ScrollDirectionType) {
    static const Names names{{"Horizontal", 0}, {"Vertical", 1}, {"Both", 2}};
    return names;
}

enum class BoundsExceedingBehaviour { Clamp, Bounce, Wrap };
inline const Names& namesOf(BoundsExceedingBehaviour) {
    static const Names names{{"Clamp", 0}, {"Bounce", 1}, {"Wrap", 2}};
    return names;
}

// As wrap() of the foundation, but a range without a length leaves the value alone.
float wrapOrKeep(float value, float min, float max);

// Turns drags of one finger into a scroll amount that glides on and stays within a range. Lengths are world units.
class ScrollingController : public Component {
public:
    Event<Vec3> dragEndedEvent;  // with the movement of the drag's last frame

    std::string scrollAreaCameraTag = CameraHelper::mainTag;
    Ref<RayCamera> scrollAreaCamera;  // none: found by the tag
    Ref<Object> target;               // moves with the amount; may be missing
    Ref<BoxCollider> scrollArea;      // where a drag must begin; none: anywhere
    bool raycastOnScrollAreaOnly = true;
    int raycastLayer = allLayers;
    ScrollDirectionType scrollDirectionType = ScrollDirectionType::Horizontal;
    float scrollAmountXMin = 0, scrollAmountXMax = 10, scrollAmountYMin = 0, scrollAmountYMax = 10;
    float minStartDragPositionDelta = 0;  // in one frame, not since the finger landed
    float dragSpeed = 1;
    float scrollSpeedMax = 2000, scrollSpeedMin = 1;
    float inertiaMultiplier = 1;
    float momentumMagnitudeMin = 0.5f;  // a slower release is no fling
    // These three act once a frame, however long it is.
    float scrollVelocityDampMultiplier = 0.9f;
    float scrollVelocityBrakeMultiplierWhenDragging = 0.8f;
    float scrollVelocityBrakeMultiplierWhenOutOfBounds = 0.9f;
    Seconds targetPositionSmoothDampTime = 0;
    BoundsExceedingBehaviour boundsExceedingBehaviour = BoundsExceedingBehaviour::Bounce;
    float bounciness = 8;  // how much of the overshoot is taken back in a second
    bool reverseDragDirection = false;
    bool canDrag = true;
    bool updateManually = false;  // its owner calls updateScrolling

    Vec3 scrollAmount{};  // z takes no part
    bool isStartDragOnScrollArea = false, isDragging = false;

    Vec3 scrollVelocity() const { return velocity; }
    void setScrollVelocity(Vec3 value) { velocity = withoutCrossAxis(value); }
    float dragDirectionSign() const { return reverseDragDirection ? -1 : 1; }
    bool isOutOfScrollBounds() const { return clampedAmount() != scrollAmount; }
    bool isWithinScrollArea(Vec2 screen) const;

    void updateScrolling();
    void processTouchScrolling();
    void processMouseScrolling();  // for owners; updateScrolling follows touches
    void startDrag(Vec2 screen);
    void dragging(Vec2 screen);
    void endDrag();
    void cancelDrag();
    void stop() { velocity = {}; }
    void reset();

    void clampScrollAmount() { scrollAmount = clampedAmount(); }
    void bounceBackScrollAmount();
    void wrapScrollAmount();
    void updateTargetPosition();

    void created() override;
    void update() override;
    void disabled() override;
    static void describe(Type<ScrollingController>& type);

private:
    Vec3 withoutCrossAxis(Vec3 value) const;
    Vec3 clampedAmount() const;
    void follow(finger::Phase phase, Vec2 screen);
    void fling(Vec3 speed);

    Vec3 velocity{}, initialScrollAmount{}, targetVelocity{};
    Vec3 previousDragPosition{}, dragPositionDelta{};
    double previousDragTime = 0;
    std::optional<int> dragFingerId;
};

}  // namespace colliderui
