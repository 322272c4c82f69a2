/*
 * Turns a finger's drag into scrollAmount and lets it glide on after release. Each frame
 * updateScrolling reads the input, damps the velocity, moves the amount, brings it back into range
 * and only then places the target, so the target sees a corrected amount. While isDragging is set
 * the finger moves the amount directly; otherwise the velocity does. A drag runs through
 * startDrag, dragging and endDrag, chosen by follow from the phase of the touch, and anything
 * unexpected ends in cancelDrag.
 */
#include "devtools/colliderui/scrolling_controller.h"

#include "foundation/spare/helpers/circle.h"

#include <glm/geometric.hpp>

namespace colliderui {

using finger::Phase;

float wrapOrKeep(float value, float min, float max) { return min == max ? value : wrap(value, min, max); }

// One frame of a critically damped spring that takes about `time` to arrive.
static Vec3 smoothDamp(Vec3 from, Vec3 to, Vec3& velocity, Seconds time) {
    // This is the exact solution of the spring and not a step of it, so a long frame can't make it
    // swing out. With a time of 0.2 and a frame of 0.02 the rate is 10 and the decay 0.82: from
    // rest, an offset of 1 becomes (1 + 0.2) * 0.82 = 0.98. The time must be above 0, and the
    // caller has to hand in the same velocity each frame.
    float rate = 2 / time, decay = std::exp(-rate * Time::delta());
    Vec3 off = from - to, push = (velocity + rate * off) * Time::delta();
    velocity = (velocity - rate * push) * decay;
    return to + (off + push) * decay;
}

void ScrollingController::created() {
    if (!scrollAreaCamera) scrollAreaCamera = CameraHelper::findCameraByTag(scrollAreaCameraTag);
    // The amount starts at the target's own place, so that the first update doesn't pull it
    // elsewhere while that place is within the range.
    if (target) scrollAmount = initialScrollAmount = worldPosition(*target) * Vec3{1, 1, 0};
}

void ScrollingController::update() {
    if (!updateManually) updateScrolling();
}

void ScrollingController::disabled() {
    // Drag and speed are both dropped, or the glide would go on when the component is enabled
    // again.
    cancelDrag();
    stop();
}

void ScrollingController::reset() {
    // Only the amount jumps back here; the target follows at the next updateTargetPosition,
    // gradually if smoothing is on.
    scrollAmount = initialScrollAmount;
    cancelDrag();
    stop();
}

Vec3 ScrollingController::withoutCrossAxis(Vec3 value) const {
    if (scrollDirectionType == ScrollDirectionType::Horizontal) value.y = 0;
    if (scrollDirectionType == ScrollDirectionType::Vertical) value.x = 0;
    return value;
}

Vec3 ScrollingController::clampedAmount() const {
    // z is clamped to itself, so a comparison of the result with scrollAmount tells only about x
    // and y.
    return glm::clamp(scrollAmount, {scrollAmountXMin, scrollAmountYMin, scrollAmount.z},
                      Vec3{scrollAmountXMax, scrollAmountYMax, scrollAmount.z});
}

void ScrollingController::updateScrolling() {
    if (canDrag) processTouchScrolling();
    // A speed of 100 with a multiplier of 0.9 is 90 after one frame and about 35 after ten.
    setScrollVelocity(velocity * scrollVelocityDampMultiplier);
    // This comes on top of the damping: with 0.9 for both, 0.81 of the speed is left after a frame
    // beyond the limits.
    if (isOutOfScrollBounds()) velocity *= scrollVelocityBrakeMultiplierWhenOutOfBounds;
    // Multiplying alone never quite reaches zero, so a slow glide is cut off here.
    if (glm::length(velocity) < scrollSpeedMin) stop();
    // In a drag the amount has already moved with the finger; adding the speed too would make it
    // run ahead.
    if (!isDragging) scrollAmount += velocity * Time::delta();
    switch (boundsExceedingBehaviour) {
    case BoundsExceedingBehaviour::Clamp: clampScrollAmount(); break;
    case BoundsExceedingBehaviour::Bounce: bounceBackScrollAmount(); break;
    case BoundsExceedingBehaviour::Wrap: wrapScrollAmount(); break;
    }
    updateTargetPosition();
}

// A second finger ends the drag without a fling.
void ScrollingController::processTouchScrolling() {
    auto touches = finger::all();
    if (touches.size() != 1) return cancelDrag();
    auto& touch = touches.front();
    // The finger is remembered only when it lands. After a second finger has cancelled the drag,
    // the one that remains no longer matches and counts as cancelled until it lands anew.
    if (touch.phase == Phase::began) dragFingerId = touch.id;
    follow(dragFingerId == touch.id ? touch.phase : Phase::cancelled, touch.screen);
}

void ScrollingController::processMouseScrolling() {
    // A cancelled pointer also counts as ended here, so it can still fling, unlike a cancelled
    // touch.
    follow(pointer::cameUp() ? Phase::ended : finger::phase(), finger::screen());
}

void ScrollingController::follow(Phase phase, Vec2 screen) {
    if (phase == Phase::began) return startDrag(screen);
    // A press that began outside the area fails this test on each later frame and falls through to
    // cancelDrag. So does a tap that never became a drag.
    if (isStartDragOnScrollArea && (phase == Phase::moved || phase == Phase::held)) return dragging(screen);
    if (isDragging && phase == Phase::ended) return endDrag();
    cancelDrag();
}

bool ScrollingController::isWithinScrollArea(Vec2 screen) const {
    if (!scrollAreaCamera || !scrollArea) return false;
    Ray ray = scrollAreaCamera->screenPointToRay(screen);
    // Either only this box is tested, whatever lies in front of it, or it must be the nearest hit
    // in raycastLayer, so that a box in front keeps the drag from starting.
    return raycastOnScrollAreaOnly ? scrollArea->raycast(ray).has_value() : scrollArea == raycast(ray, raycastLayer);
}

void ScrollingController::startDrag(Vec2 screen) {
    if (!scrollAreaCamera) return;
    // isDragging stays as it is: a press becomes a drag only when dragging() sees enough movement.
    isStartDragOnScrollArea = !scrollArea || isWithinScrollArea(screen);
    previousDragPosition = scrollAreaCamera->screenToWorldPoint(screen);
    previousDragTime = Time::game();
}

void ScrollingController::dragging(Vec2 screen) {
    if (!scrollAreaCamera) return;
    Vec3 world = scrollAreaCamera->screenToWorldPoint(screen);
    // The exchange stores the new place and gives back the old one, so this is the movement since
    // the last call and not since the press.
    Vec3 moved = (world - std::exchange(previousDragPosition, world)) * Vec3{1, 1, 0};
    previousDragTime = Time::game();
    dragPositionDelta = withoutCrossAxis(moved * dragDirectionSign());
    if (glm::length(dragPositionDelta) > minStartDragPositionDelta) isDragging = true;
    // Once begun, the drag follows even the smallest movement. Before that, a resting finger
    // brakes a running glide: with 0.8 here and 0.9 in updateScrolling, 100 drops to 72 in one
    // frame.
    if (isDragging)
        scrollAmount += dragPositionDelta * dragSpeed;
    else
        setScrollVelocity(velocity * scrollVelocityBrakeMultiplierWhenDragging);
}

void ScrollingController::endDrag() {
    // The frame of the release doesn't call dragging(), so this is still the movement of the frame
    // before. A finger that rested last leaves zero here and flings nothing; 0.2 units in 0.02
    // seconds give a speed of 10.
    dragPositionDelta = withoutCrossAxis(dragPositionDelta);
    // In a paused game no time has passed, and a speed can't be told.
    if (auto time = static_cast<Seconds>(Time::game() - previousDragTime); time > 0)
        fling(inertiaMultiplier * dragPositionDelta / time);
    if (glm::length(velocity) > scrollSpeedMax) velocity = glm::normalize(velocity) * scrollSpeedMax;
    // Raised before cancelDrag, so listeners still find isDragging set.
    dragEndedEvent(dragPositionDelta);
    cancelDrag();
}

void ScrollingController::fling(Vec3 speed) {
    // An axis that is beyond its limit gets no new speed, which would work against the way back.
    for (int axis : {0, 1})
        if (clampedAmount()[axis] != scrollAmount[axis]) speed[axis] = 0;
    // A flick along the glide adds to it and one against it replaces it: at a speed of 30, a flick
    // of 20 gives 50 and one of -20 gives -20.
    if (glm::length(speed) > momentumMagnitudeMin)
        setScrollVelocity(glm::dot(velocity, speed) < 0 ? speed : velocity + speed);
}

void ScrollingController::cancelDrag() {
    // The velocity is kept, so a glide goes on; callers that want a standstill also call stop().
    isStartDragOnScrollArea = isDragging = false;
    dragFingerId.reset();
}

void ScrollingController::bounceBackScrollAmount() {
    // An overshoot of 2 with a bounciness of 8 loses 0.32 in a frame of 0.02 seconds. During a
    // drag nothing is taken back, so the finger can pull past the limit.
    if (!isDragging) scrollAmount += (clampedAmount() - scrollAmount) * bounciness * Time::delta();
}

void ScrollingController::wrapScrollAmount() {
    // Drags add movements and don't set places, so a wrap in the middle of one causes no jump back
    // in the next frame.
    scrollAmount.x = wrapOrKeep(scrollAmount.x, scrollAmountXMin, scrollAmountXMax);
    scrollAmount.y = wrapOrKeep(scrollAmount.y, scrollAmountYMin, scrollAmountYMax);
}

void ScrollingController::updateTargetPosition() {
    if (!target) return;
    // Starting from the present place leaves z and the axis that doesn't scroll to whoever else
    // moves the target.
    Vec3 now = worldPosition(*target), next = now;
    if (scrollDirectionType != ScrollDirectionType::Vertical) next.x = scrollAmount.x;
    if (scrollDirectionType != ScrollDirectionType::Horizontal) next.y = scrollAmount.y;
    if (targetPositionSmoothDampTime > 0) next = smoothDamp(now, next, targetVelocity, targetPositionSmoothDampTime);
    setWorldPosition(*target, next);
}

void ScrollingController::describe(Type<ScrollingController>& type) {
    using This = ScrollingController;
    type.field("scrollAreaCameraTag", &This::scrollAreaCameraTag)
        .field("scrollAreaCamera", &This::scrollAreaCamera)
        .field("target", &This::target, {.optional = true})
        .field("scrollArea", &This::scrollArea)
        .field("raycastOnScrollAreaOnly", &This::raycastOnScrollAreaOnly)
        .field("raycastLayer", &This::raycastLayer)
        .field("scrollDirectionType", &This::scrollDirectionType)
        .field("scrollAmountXMin", &This::scrollAmountXMin)
        .field("scrollAmountXMax", &This::scrollAmountXMax)
        .field("scrollAmountYMin", &This::scrollAmountYMin)
        .field("scrollAmountYMax", &This::scrollAmountYMax)
        .field("minStartDragPositionDelta", &This::minStartDragPositionDelta)
        .field("dragSpeed", &This::dragSpeed)
        .field("scrollSpeedMax", &This::scrollSpeedMax)
        .field("scrollSpeedMin", &This::scrollSpeedMin)
        .field("inertiaMultiplier", &This::inertiaMultiplier)
        .field("momentumMagnitudeMin", &This::momentumMagnitudeMin)
        .field("scrollVelocityDampMultiplier", &This::scrollVelocityDampMultiplier)
        .field("scrollVelocityBrakeMultiplierWhenDragging", &This::scrollVelocityBrakeMultiplierWhenDragging)
        .field("scrollVelocityBrakeMultiplierWhenOutOfBounds", &This::scrollVelocityBrakeMultiplierWhenOutOfBounds)
        .field("targetPositionSmoothDampTime", &This::targetPositionSmoothDampTime)
        .field("boundsExceedingBehaviour", &This::boundsExceedingBehaviour)
        .field("bounciness", &This::bounciness)
        .field("reverseDragDirection", &This::reverseDragDirection)
        .field("canDrag", &This::canDrag)
        .field("updateManually", &This::updateManually);
}

}  // namespace colliderui
