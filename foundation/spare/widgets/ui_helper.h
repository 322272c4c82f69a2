#pragma once

#include "engine/draw/sprite.h"

// Every widget that is switched on, on all canvases.
void toggleAllSelectablesInteractability(bool interactable);

// Whether a finger at the object's own place would touch it or one of its parts.
bool isRaycastHitObject(const Object& target);

// The pixel of the sprite's drawing at a point of the screen, from its lower left corner. It may lie outside.
Vec2 screenToTextureCoord(const Sprite& sprite, Vec2 screen);

// Lets a finger through the clear pixels of a picture.
class ImageAlphaHitThreshold : public Component {
public:
    Ref<Sprite> buttonImage;

    void started() override;
    static void describe(Type<ImageAlphaHitThreshold>& type);
};
