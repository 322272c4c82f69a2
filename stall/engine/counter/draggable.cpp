#include "stall/engine/counter/draggable.h"

#include "engine/draw/sprite.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/food_pictures.h"
#include "stall/engine/counter/pantry.h"

void Draggable::goHome() {
    constexpr float tapped = 0.7f;  // world units: it hardly left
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

void Serving::add(const Foods& more) {
    foods = together(foods, more);
    foodPictures::layOnDish(object(), foods);
}

// Only a portion's first food has to suit the dish. What that brings along, such as the filling of a wrap, needs room.
bool Serving::wants(const Foods& portion) const {
    auto& table = Pantry::foods();
    return table.fits(dish, foods, portion.at(0)) &&
           std::ranges::all_of(portion, [&](auto& food) { return table.hasRoom(foods, food); });
}

bool Serving::throwAway(Vec2 bin) {
    Pantry::the().chargeFor(foods, bin);
    use();
    return true;
}
