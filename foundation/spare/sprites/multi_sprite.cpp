/*
 * Describes the parts of a composed picture and builds each as a child object with a Sprite. A
 * SpriteTransform can be read from an existing object, then given to addPart to place a drawing.
 */
#include "foundation/spare/sprites/multi_sprite.h"

#include "engine/draw/sprite.h"
#include "engine/scene/world.h"

void SpriteTransform::copy(const Object& source) {
    position = source.worldPosition();
    rotation = source.matrix().degrees();
    scale = source.scale;
}

void SpriteTransform::describe(Type<SpriteTransform>& type) {
    type.field("position", &SpriteTransform::position, "world units")
        .field("scale", &SpriteTransform::scale)
        .field("rotation", &SpriteTransform::rotation, "degrees, against the clock");
}

void MultiSprite::describe(Type<MultiSprite>& type) {
    // The base adds position, scale and rotation to the fields of a part.
    type.base<SpriteTransform>().field("sprite", &MultiSprite::sprite, "a drawing");
}

Object& addPart(Object& picture, const SpriteTransform& place, const std::string& drawing) {
    Object* part = nullptr;
    World::the().build([&] {
        // Numbers start at 1 and count all children: with two there already, the new one is
        // "Sprite 3".
        part = &World::the().add("Sprite " + std::to_string(picture.children().size() + 1), &picture);
        part->position = place.position;
        part->scale = place.scale;
        part->rotation = place.rotation;
        part->add<Sprite>().drawing = drawing;
    });
    return *part;
}
