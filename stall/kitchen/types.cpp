#include "stall/kitchen/types.h"

#include "stall/kitchen/level_kitchen.h"

void addKitchenTypes() { Types::add<LevelKitchen>(); }
