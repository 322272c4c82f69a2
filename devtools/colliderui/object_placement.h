#pragma once

#include "devtools/colliderui/space.h"

namespace colliderui {

enum class HorizontalAlignment { None, Left, Center, Right, Stretch };
inline const Names& namesOf(HorizontalAlignment) {
    static const Names names{{"None", 0}, {"Left", 1}, {"Center", 2}, {"Right", 3}, {"Stretch", 4}};
    return names;
}

enum class VerticalAlignment { None, Top, Center, Bottom, Stretch };
inline const Names& namesOf(VerticalAlignment) {
    static const Names names{{"None", 0}, {"Top", 1}, {"Center", 2}, {"Bottom", 3}, {"Stretch", 4}};
    return names;
}

enum class ObjectPlane { XY, XZ };
inline const Names& namesOf(ObjectPlane) {
    static const Names names{{"XY", 0}, {"XZ", 1}};
    return names;
}

struct Margin {
    float left = 0, top = 0, right = 0, bottom = 0;  // world units
    static void describe(Type<Margin>& type);
};

// Puts its object at an edge or the middle of a camera's view, or stretches it across.
class ObjectPlacementController : public Component {
public:
    Ref<RayCamera> renderCamera;  // none: found by the tag
    std::string renderCameraTag = CameraHelper::mainTag;
    HorizontalAlignment horizontalAlignment = HorizontalAlignment::None;
    VerticalAlignment verticalAlignment = VerticalAlignment::None;
    Margin margin;                              // a vertical stretch ignores top and bottom
    bool constrainProportions = true;           // a stretch along one axis scales the other too
    ObjectPlane objectPlane = ObjectPlane::XY;  // which axis takes the vertical scale
    float scalePerMeter = 1;
    bool isRelative = false;  // sets the position within its parent
    bool setPlacementInUpdate = false;

    void setPlacement();
    static Vec3 getScreenBottomLeftWorldPoint(const RayCamera& camera, float positionZ);
    static Vec3 getScreenTopRightWorldPoint(const RayCamera& camera, float positionZ);

    void created() override;
    void started() override { setPlacement(); }  // the engine's camera has its size only by now
    void update() override;
    static void describe(Type<ObjectPlacementController>& type);

private:
    int verticalAxis() const { return objectPlane == ObjectPlane::XY ? 1 : 2; }
    Vec3 placeIn(const Bounds& view) const;
    Vec2 scaleIn(const Bounds& view) const;

    Vec2 originalScale;  // horizontal and vertical
};

}  // namespace colliderui
