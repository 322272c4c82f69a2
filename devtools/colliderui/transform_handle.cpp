/*
 * Lets the pointer move, turn and scale a target through an outline with control points at its
 * corners. A press picks the transform mode from what it hits, holding applies the pointer's
 * movement since the last frame, and release clears the mode. After the input of each frame the
 * outline is computed from the target's collider and the control points are set on its corners.
 */
#include "devtools/colliderui/transform_handle.h"

#include "engine/scene/world.h"

#include <glm/trigonometric.hpp>

namespace colliderui {

void BoundsOutlineRenderer2D::refresh() {
    if (!targetCollider) return;
    // The corners are taken in the collider's own frame, so they turn and grow with it.
    // Subtracting reach.z puts them on the face towards the eye, and offsetZ shifts them from
    // there.
    Vec3 reach = targetCollider->extents();
    constexpr Vec2 sides[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    for (int i = 0; i < 4; ++i)
        corners[i] =
            transformPoint(targetCollider->object(), {reach.x * sides[i].x, reach.y * sides[i].y, offsetZ - reach.z});
    if (!lineRenderer) return;
    if (lineRenderer->points().size() != 5) lineRenderer->setVertexCount(5);
    // The fifth point repeats the first and closes the line.
    for (int i = 0; i < 5; ++i) lineRenderer->setPosition(i, corners[i % 4]);
}

void ObjectTransformHandle2D::created() {
    if (!renderCamera) renderCamera = CameraHelper::findCameraByTag(renderCameraTag);
}

void ObjectTransformHandle2D::started() {
    // Without a template there are no control points, and the target can only be moved. The four
    // copies match the outline's corners by index.
    for (int i = 0; i < 4 && controlPointTemplate; ++i) {
        controlPoints.push_back(World::the().copy(*controlPointTemplate, &object()));
        controlPoints.back()->setActive(true);
    }
    if (target) setUpTarget(*target);
}

void ObjectTransformHandle2D::setUpTarget(Object& edited) {
    target = edited;
    if (boundsOutlineRenderer) boundsOutlineRenderer->targetCollider = edited.get<BoxCollider>();
    arrangeControlPoints();
}

// The outline is refreshed from here, after the target has moved, so that it never lags a frame behind.
void ObjectTransformHandle2D::arrangeControlPoints() {
    // The control points take their places from the outline, so without one they stay where they
    // are.
    if (!boundsOutlineRenderer) return;
    boundsOutlineRenderer->setEnabled(false);
    boundsOutlineRenderer->refresh();
    for (std::size_t i = 0; i < controlPoints.size(); ++i)
        if (controlPoints[i])
            setWorldPosition(*controlPoints[i], boundsOutlineRenderer->vertices()[i] + Vec3{0, 0, controlPointOffsetZ});
}

Vec2 ObjectTransformHandle2D::pointerInWorld() const {
    // Without a camera each call gives zero, so a drag sees no movement.
    Vec3 world = renderCamera ? renderCamera->screenToWorldPoint(finger::screen()) : Vec3{};
    return {world.x, world.y};
}

void ObjectTransformHandle2D::startDragTarget() {
    // Starts a move without a hit on the target. If update() runs later in the frame of the press,
    // press() chooses the mode afresh.
    transformMode = TransformMode::Translate;
    previousDragPosition = pointerInWorld();
}

void ObjectTransformHandle2D::update() {
    // A release after a press that hit neither target nor control point raises lostFocusEvent. The
    // exchange clears the mode in any case, so the next press starts clean.
    if (pointer::wentDown())
        press();
    else if (pointer::isHeld())
        drag();
    else if (pointer::cameUp() && std::exchange(transformMode, TransformMode::None) == TransformMode::None)
        lostFocusEvent();
    arrangeControlPoints();
}

void ObjectTransformHandle2D::press() {
    transformMode = TransformMode::None;
    previousDragPosition = pointerInWorld();
    auto* hit = pointer::hit(renderCamera.get());
    if (!hit) return;
    // Only the nearest box is known here, so a control point must lie in front of the target's box
    // to be grabbed.
    if (std::ranges::count(controlPoints, &hit->object(), &Ref<Object>::get))
        transformMode = TransformMode::RotateScale;
    else if (target == &hit->object())
        transformMode = TransformMode::Translate;
}

void ObjectTransformHandle2D::drag() {
    if (!target || transformMode == TransformMode::None) return;
    // The target moves by the pointer's movement and isn't set to its place, so it keeps the point
    // at which it was grabbed.
    Vec2 now = pointerInWorld(), before = std::exchange(previousDragPosition, now), centre = target->worldPosition();
    if (transformMode == TransformMode::Translate)
        target->setWorldPosition(centre + now - before);
    else
        rotateAndScale(before - centre, now - centre);
}

// Both axes grow by the same amount; only at the limits is their proportion kept.
void ObjectTransformHandle2D::rotateAndScale(Vec2 from, Vec2 to) {
    Vec2& scale = target->scale;
    // The proportion is taken before the growth. With a scale of 2 by 1 and a pointer that moves
    // 1.5 away from the centre, the scale becomes 3.5 by 2.5; a scaleMax of 3 then makes it 3 by
    // 1.5.
    float proportion = scale.x != 0 && scale.y != 0 ? scale.x / scale.y : 1, growth = to.length() - from.length();
    scale += {growth, growth};
    if (float x = std::clamp(scale.x, scaleMin, scaleMax); x != scale.x) scale = {x, x / proportion};
    if (float y = std::clamp(scale.y, scaleMin, scaleMax); y != scale.y) scale = {y * proportion, y};
    // The signed angle between both directions, from their cross and dot products: from (1, 0) to
    // (0, 1) it adds 90 degrees. Taking it between frames avoids a jump where a full angle would
    // wrap around.
    target->rotation += glm::degrees(std::atan2(from.x * to.y - from.y * to.x, from.x * to.x + from.y * to.y));
}

void BoundsOutlineRenderer2D::describe(Type<BoundsOutlineRenderer2D>& type) {
    type.field("lineRenderer", &BoundsOutlineRenderer2D::lineRenderer)
        .field("targetCollider", &BoundsOutlineRenderer2D::targetCollider)
        .field("offsetZ", &BoundsOutlineRenderer2D::offsetZ);
}

void ObjectTransformHandle2D::describe(Type<ObjectTransformHandle2D>& type) {
    using This = ObjectTransformHandle2D;
    type.field("renderCameraTag", &This::renderCameraTag)
        .field("renderCamera", &This::renderCamera)
        .field("target", &This::target)
        .field("boundsOutlineRenderer", &This::boundsOutlineRenderer)
        .field("controlPointTemplate", &This::controlPointTemplate)
        .field("controlPointOffsetZ", &This::controlPointOffsetZ)
        .field("scaleMin", &This::scaleMin)
        .field("scaleMax", &This::scaleMax);
}

}  // namespace colliderui
