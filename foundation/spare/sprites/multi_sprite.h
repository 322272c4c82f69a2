#pragma once

#include "engine/scene/object.h"

// Where a part of a composed picture sits, in world units from the picture's place.
struct SpriteTransform {
    Vec2 position, scale{1, 1};
    float rotation = 0;  // degrees

    void copy(const Object& source);  // its place in the world, and its own scale
    static void describe(Type<SpriteTransform>& type);
};

// One drawing of a composed picture, such as a plate with all that lies on it.
struct MultiSprite : SpriteTransform {
    std::string sprite;
    static void describe(Type<MultiSprite>& type);
};

// Adds the drawing to an object; each next part lies on top.
Object& addPart(Object& picture, const SpriteTransform& place, const std::string& drawing);
