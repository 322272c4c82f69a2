/*
 * Registers the train whistle with Types, so that scenes can use it.
 */
#include "stall/nasilemak/train_whistle.h"

namespace nasilemak {
void addTypes() { Types::add<TrainWhistle>(); }
}  // namespace nasilemak
