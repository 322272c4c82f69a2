/*
 * Fits the scene around a stall to wide screens and to the level reached.
 */
#include "stall/engine/level/backdrop.h"

#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "tables/stall_table.h"

void Neighbours::created() {
    constexpr float width = 1920 / pixelsPerUnit;
    for (float x : {-width, width}) {
        Object& neighbour = World::the().add("neighbour", &object());
        neighbour.position.x = x;
        neighbour.add<Sprite>().drawing = object().get<Sprite>()->drawing;
    }
}

void TimeOfDay::started() {
    const StallTable& table = StallTable::here();
    auto& times = object().children();
    // Whole-number division gives each part an equal share: with 3 parts and 30 levels, level() 9
    // still shows part 0 and 10 shows part 1.
    std::size_t now = table.level() * times.size() / table.levels.count;
    for (std::size_t i = 0; i < times.size(); ++i) times[i]->setActive(i == now);
}
