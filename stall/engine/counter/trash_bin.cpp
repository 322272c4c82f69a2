/*
 * Opens a lid under the finger and lets a bin dispose of what is dropped on it. The lid picks its
 * drawing anew at each finger event, while the bin leaves the charge and the removal to the
 * thing's own throwAway().
 */
#include "stall/engine/counter/trash_bin.h"

#include "engine/draw/sprite.h"
#include "engine/input/finger.h"
#include "engine/input/shape.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/engine/counter/draggable.h"

void Lid::enabled() { finger::touched.add(this, &Lid::follow); }
void Lid::disabled() { finger::touched.remove(this, &Lid::follow); }

void Lid::follow() {
    bool over = finger::isDown() && object().get<Shape>()->distance(finger::world()) == 0;
    bool isStuck = !alwaysOpens && (TutorialCore::tutorial || GUIManager::paused());
    object().get<Sprite>()->drawing = over && !isStuck ? open : closed;
}

void Lid::describe(Type<Lid>& type) {
    type.field("open", &Lid::open, "drawing")
        .field("closed", &Lid::closed, "drawing")
        .field("alwaysOpens", &Lid::alwaysOpens);
}

bool TrashBin::take(Draggable& thing) {
    // The tutorial is tested first, so that nothing is charged then. A thing that refuses to be
    // thrown away stays with the caller, without a sound.
    if (TutorialCore::tutorial || !thing.throwAway(object().worldPosition())) return false;
    moves::tap(object());
    SoundHandler::playSound("trash");
    return true;
}
