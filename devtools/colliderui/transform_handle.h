#pragma once

#include "devtools/colliderui/custom_line_renderer.h"

namespace colliderui {

// Draws a line around a box, along the box's own edges.
class BoundsOutlineRenderer2D : public Component {
public:
    Ref<CustomLineRenderer> lineRenderer;  // on an object at the world's origin
    Ref<BoxCollider> targetCollider;
    float offsetZ = -0.1f;

    // In the world: lower left, lower right, upper right, upper left.
    const std::array<Vec3, 4>& vertices() const { return corners; }
    void refresh();

    void update() override { refresh(); }
    static void describe(Type<BoundsOutlineRenderer2D>& type);

private:
    std::array<Vec3, 4> corners{};
};

// Lets the pointer move a flat object, or turn and scale it by one of four handles at its corners.
class ObjectTransformHandle2D : public Component {
public:
    enum class TransformMode { None, Translate, RotateScale };

    Event<> lostFocusEvent;  // a press beside the target and its handles was released

    std::string renderCameraTag = CameraHelper::mainTag;
    Ref<RayCamera> renderCamera;  // none: found by the tag
    Ref<Object> target;
    Ref<BoundsOutlineRenderer2D> boundsOutlineRenderer;
    Ref<Object> controlPointTemplate;  // with a BoxCollider; may be off
    float controlPointOffsetZ = -0.1f;
    float scaleMin = 1, scaleMax = 20;

    void setUpTarget(Object& edited);
    void startDragTarget();  // for an object that was just made under the pointer
    void arrangeControlPoints();

    void created() override;
    void started() override;
    void update() override;
    static void describe(Type<ObjectTransformHandle2D>& type);

private:
    Vec2 pointerInWorld() const;
    void press();
    void drag();
    void rotateAndScale(Vec2 from, Vec2 to);  // both from the target's place

    std::vector<Ref<Object>> controlPoints;
    Vec2 previousDragPosition;
    TransformMode transformMode = TransformMode::None;
};

}  // namespace colliderui
