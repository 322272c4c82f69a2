#include "stall/engine/cooking/draggable.h"

#include "engine/draw/sprite.h"
#include "engine/motion/moves.h"
#include "stall/engine/blackboard.h"

void Draggable::pickUp() {
    GameplayData::obj = object();
    if (auto* sprite = object().get<Sprite>()) sprite->layer = Layer::dragged;
}

void Draggable::goHome() {
    auto arrive = [this] {
        if (auto* sprite = object().get<Sprite>()) sprite->layer = Layer::food;
    };
    moves::glideHome(object(), home).then(arrive);
}
