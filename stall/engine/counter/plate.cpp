/*
 * Takes finished food onto a plate: a dropped portion is checked, added and animated first and
 * used up last, since using it destroys its object.
 */
#include "stall/engine/counter/plate.h"

#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "stall/engine/counter/portion.h"

bool Plate::take(Draggable& thing) {
    auto* portion = Portion::edible(thing);
    if (!portion || !wants(portion->foods)) return false;
    put(portion->foods);
    portion->use();
    return true;
}

void Plate::put(const Foods& portion) {
    add(portion);
    Foods landing = portion;
    // Goes from the last child back and strikes off each match, so with two pieces of one name and
    // one added, only the later lands.
    for (auto piece = object().children().rbegin(); piece != object().children().rend(); ++piece) {
        if (!has(landing, (*piece)->name())) continue;
        landing = without(landing, {(*piece)->name()});
        if (!(*piece)->isGone()) moves::land(**piece, object());
    }
    SoundHandler::playSound(Sound::foodDown);
}
