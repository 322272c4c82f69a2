/*
 * Draws the stall's own picture twice more, mirrored, two widths of 1920 pixels apart, which
 * leaves one width between them for the stall.
 */
#include "stall/engine/neighbours.h"

#include "engine/draw/sprite.h"
#include "engine/scene/world.h"

void Neighbours::created() {
    constexpr float width = 1920 / pixelsPerUnit;
    auto& own = *object().get<Sprite>();
    for (float x : {0.f, 2 * width}) {
        Object& neighbour = World::the().add("neighbour", &object());
        neighbour.position.x = x;
        auto& sprite = neighbour.add<Sprite>();
        sprite.drawing = own.drawing;
        sprite.flipX = true;
    }
}
