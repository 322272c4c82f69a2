/*
 * Helpers for widgets and touches, from switching widgets on and off to finding the pixel under a
 * point.
 */
#include "foundation/spare/widgets/ui_helper.h"

#include "engine/core/log.h"
#include "engine/draw/view.h"
#include "engine/input/picking.h"
#include "engine/scene/world.h"
#include "engine/ui/widget.h"

void toggleAllSelectablesInteractability(bool interactable) {
    for (Widget* widget : World::the().all<Widget>()) widget->interactable = interactable;
}

bool isRaycastHitObject(const Object& target) {
    // The hit may be a part of the target, so the search climbs from it through its parents.
    for (auto* hit = ui::raycast(picking::placeOf(target)); hit; hit = hit->parent())
        if (hit == &target) return true;
    return false;
}

Vec2 screenToTextureCoord(const Sprite& sprite, Vec2 screen) {
    const Object& object = sprite.object();
    const Vec2 point = object.matrix().back(view::toWorld(screen)) / object.pixel();
    // Without a shown drawing the sprite's own bounds stand in for the pixels.
    const Rect place = sprite.bounds(), pixels = sprite.shown() ? sprite.shown()->source : place;
    // The lower edge lies where point.y is -(place.y + place.h): with y = -10 and h = 32 that is
    // -22, and a point there gives row 0.
    return {std::floor(pixels.w * (point.x - place.x) / place.w),
            std::floor(pixels.h * (point.y + place.y + place.h) / place.h)};
}

void ImageAlphaHitThreshold::started() {
    if (!buttonImage) return report("ImageAlphaHitThreshold has no buttonImage");
    buttonImage->alphaHitThreshold = 0.1f;
}

void ImageAlphaHitThreshold::describe(Type<ImageAlphaHitThreshold>& type) {
    type.field("buttonImage", &ImageAlphaHitThreshold::buttonImage);
}
