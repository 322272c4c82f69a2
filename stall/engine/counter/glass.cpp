#include "stall/engine/counter/glass.h"

#include "engine/draw/sprite.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/pantry.h"
#include "stall/engine/counter/portion.h"

// A drink's drawing has its glass in it.
void Glass::fill(const Foods& more) {
    object().get<Sprite>()->visible = false;
    add(more);
}

bool Glass::take(Draggable& thing) {
    auto* portion = Portion::edible(thing);
    if (!portion || Pantry::foods().dishOf(portion->foods) != dish) return false;
    if (isFull() && wants(portion->foods)) {
        fill(portion->foods);
        moves::tap(object());
        SoundHandler::playSound("ice");
    }
    portion->use();  // gone even if there is nothing to mix it with
    return true;
}
