/*
 * Registers the tea dispenser with the list of component types.
 */
#include "stall/breakfast/teh_tarik.h"

namespace breakfast {
void addTypes() { Types::add<TehTarikDispenser>(); }
}  // namespace breakfast
