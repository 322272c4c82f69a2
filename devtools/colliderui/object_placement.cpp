/*
 * Fits an object to the rectangle that a camera sees at the object's own depth. Creation finds the
 * camera and records the starting scale, then setPlacement works out the view's corners, the
 * position and the scale in turn; it runs again at the start and, if asked, in each update. Scales
 * are worked out from the recorded one, so repeated placements don't build on each other.
 */
#include "devtools/colliderui/object_placement.h"

namespace colliderui {

using Horizontal = HorizontalAlignment;
using Vertical = VerticalAlignment;

Vec3 ObjectPlacementController::getScreenBottomLeftWorldPoint(const RayCamera& camera, float positionZ) {
    // The camera call gets the depth as an offset along z: a camera at -10 and a positionZ of 5
    // give 15.
    return camera.viewportToWorldPoint({0, 0}, positionZ - worldPosition(camera.object()).z);
}

Vec3 ObjectPlacementController::getScreenTopRightWorldPoint(const RayCamera& camera, float positionZ) {
    return camera.viewportToWorldPoint({1, 1}, positionZ - worldPosition(camera.object()).z);
}

void ObjectPlacementController::created() {
    if (!renderCamera) renderCamera = CameraHelper::findCameraByTag(renderCameraTag, nullptr);
    // Must be read before setPlacement, which overwrites the object's scale.
    originalScale = {object().scale.x, localScale(object())[verticalAxis()]};
    setPlacement();
}

void ObjectPlacementController::update() {
    if (setPlacementInUpdate) setPlacement();
}

void ObjectPlacementController::setPlacement() {
    if (!renderCamera) return;
    // World depth is used even for a relative placement, because the view's corners depend on it.
    float z = worldPosition(object()).z;
    Bounds view{getScreenBottomLeftWorldPoint(*renderCamera, z), getScreenTopRightWorldPoint(*renderCamera, z)};
    if (isRelative)
        setLocalPosition(object(), placeIn(view));
    else
        setWorldPosition(object(), placeIn(view));
    Vec2 flat = scaleIn(view);
    // Starts from the current scale, so the axis that takes no part keeps its value.
    Vec3 scale = localScale(object());
    scale.x = flat.x;
    scale[verticalAxis()] = flat.y;
    setLocalScale(object(), scale);
}

Vec3 ObjectPlacementController::placeIn(const Bounds& view) const {
    // Starting from the current position keeps z, and any axis whose alignment is None, as they
    // are.
    Vec3 place = isRelative ? localPosition(object()) : worldPosition(object()), middle = (view.min + view.max) / 2.f;
    switch (horizontalAlignment) {
    case Horizontal::None: break;
    case Horizontal::Left: place.x = view.min.x + margin.left; break;
    case Horizontal::Center: place.x = middle.x; break;
    case Horizontal::Right: place.x = view.max.x - margin.right; break;
    // Unequal margins shift the middle by half their difference. In a view from -5 to 5, margins
    // of 2 and 1 leave -3 to 4, whose middle is 0.5.
    case Horizontal::Stretch: place.x = middle.x + (margin.left - margin.right) / 2; break;
    }
    switch (verticalAlignment) {
    case Vertical::None: break;
    case Vertical::Top: place.y = view.max.y - margin.top; break;
    case Vertical::Bottom: place.y = view.min.y + margin.bottom; break;
    case Vertical::Center:
    case Vertical::Stretch: place.y = middle.y; break;
    }
    return place;
}

Vec2 ObjectPlacementController::scaleIn(const Bounds& view) const {
    bool across = horizontalAlignment == Horizontal::Stretch, down = verticalAlignment == Vertical::Stretch;
    Vec2 scale = originalScale;
    if (across) scale.x = view.size().x * scalePerMeter - margin.left - margin.right;
    if (down) scale.y = view.size().y * scalePerMeter;
    // Proportions matter only when exactly one axis stretches; with both or neither, each scale
    // stands on its own.
    if (!constrainProportions || across == down) return scale;
    // An original scale of 2 by 1 stretched to 7 across grows by 3.5, so the other becomes 3.5. A
    // zero original has no ratio to divide by, and the other scale is left alone.
    if (across && originalScale.x != 0) scale.y *= scale.x / originalScale.x;
    if (down && originalScale.y != 0) scale.x *= scale.y / originalScale.y;
    return scale;
}

void Margin::describe(Type<Margin>& type) {
    type.field("left", &Margin::left)
        .field("top", &Margin::top)
        .field("right", &Margin::right)
        .field("bottom", &Margin::bottom);
}

// originalScale isn't listed, as it is taken from the object on creation.
void ObjectPlacementController::describe(Type<ObjectPlacementController>& type) {
    using This = ObjectPlacementController;
    type.field("renderCamera", &This::renderCamera)
        .field("renderCameraTag", &This::renderCameraTag)
        .field("horizontalAlignment", &This::horizontalAlignment)
        .field("verticalAlignment", &This::verticalAlignment)
        .field("margin", &This::margin)
        .field("constrainProportions", &This::constrainProportions)
        .field("objectPlane", &This::objectPlane)
        .field("scalePerMeter", &This::scalePerMeter)
        .field("isRelative", &This::isRelative)
        .field("setPlacementInUpdate", &This::setPlacementInUpdate);
}

}  // namespace colliderui
