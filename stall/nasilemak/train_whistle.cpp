/*
 * Plays the whistle when the level's beginEvent fires. started() adds blow() to that event, so the
 * RunningLevel must exist by then.
 */
#include "stall/nasilemak/train_whistle.h"

#include "foundation/sound/sound_handler.h"
#include "stall/engine/level/running_level.h"

namespace nasilemak {
void TrainWhistle::started() { RunningLevel::the()->beginEvent.add(this, &TrainWhistle::blow); }

void TrainWhistle::blow() { SoundHandler::playSound("nasilemak-whistle"); }
}  // namespace nasilemak
