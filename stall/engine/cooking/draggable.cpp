/*
 * Moves a thing between hand and home. pickUp() enters it on the blackboard and raises its sprite
 * to the dragged layer; goHome() ends in arrived(), which lowers it again.
 */
#include "stall/engine/cooking/draggable.h"

#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/blackboard.h"

void Draggable::pickUp() {
    GameplayData::obj = object();
    if (auto* sprite = object().get<Sprite>()) sprite->layer = Layer::dragged;
}

void Draggable::goHome() {
    constexpr float tapped = 0.7f;  // world units: it hardly left
    // Up to 0.7 units away it jumps home without glide or sound.
    if ((object().worldPosition() - home).length() > tapped) {
        moves::glideHome(object(), home).then([this] {
            SoundHandler::playSound(Sound::counter);
            arrived();
        });
    } else {
        object().setWorldPosition(home);
        arrived();
    }
}

void Draggable::arrived() {
    if (auto* sprite = object().get<Sprite>()) sprite->layer = Layer::food;
}
